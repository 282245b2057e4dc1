import { withMainActivity, type ConfigPlugin } from 'expo/config-plugins';

import { insertCode } from './insertCode';

const KEEP = `  override fun onNewIntent(intent: android.content.Intent) {
    if (intent.data != null || intent.extras != null) setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * The app's code asks the activity for the link or the message that has opened it, also after a restart
 * of the code. Without this it would get the first one, not the last. The app's icon brings neither.
 * Whoever comes back by it, as from the mail with the code for signing in, may still have a link that
 * nobody has read. Once Android has ended the whole app, it names the first one all the same.
 */
export const withLastIntent: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    insertCode(project, 'last-intent', KEEP, { line: /^class MainActivity/, below: true });
    return project;
  });
