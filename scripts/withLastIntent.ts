import { withMainActivity, type ConfigPlugin } from 'expo/config-plugins';

import { insertCode } from './insertCode';

const KEEP = `  override fun onNewIntent(intent: android.content.Intent) {
    if (intent.data != null || intent.extras != null) setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * Lets the app find the latest link or message that has opened it. Without this, Android would
 * always name the first one, also after a restart of the app's code.
 *
 * The app's icon brings neither a link nor a message, and must not replace a link that nobody has
 * read yet: somebody may have left the app for the mail with the code for signing in. If Android
 * has ended the whole app, it names the first link again.
 */
export const withLastIntent: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    insertCode(project, 'last-intent', KEEP, { line: /^class MainActivity/, below: true });
    return project;
  });
