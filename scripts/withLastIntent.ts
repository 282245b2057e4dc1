import { withMainActivity, type ConfigPlugin } from 'expo/config-plugins';

import { insertCode } from './insertCode';

const KEEP = `  override fun onNewIntent(intent: android.content.Intent) {
    if (intent.data != null || intent.extras != null) setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * After its end, Android starts the app again with the link or the message that has started it, not
 * with the last one, unless the activity says so. The app's icon brings neither. Whoever comes back
 * by it, as from the mail with the code for signing in, may still have a link that nobody has read.
 */
export const withLastIntent: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    insertCode(project, 'last-intent', KEEP, { line: /^class MainActivity/, below: true });
    return project;
  });
