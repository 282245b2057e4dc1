import {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withAppDelegate,
  withMainActivity,
  type ConfigPlugin,
} from 'expo/config-plugins';

import { insertCode } from './insertCode';

const { getMainApplicationOrThrow } = AndroidConfig.Manifest;
const { assignStylesValue, getAppThemeGroup, getStyleParent } = AndroidConfig.Styles;

const withTheme: ConfigPlugin = (config) =>
  withAndroidStyles(config, (project) => {
    const theme = getAppThemeGroup();
    // From Android 15 on, the system takes lines for wider than React Native has measured them, and
    // would break them.
    project.modResults = assignStylesValue(project.modResults, {
      add: true,
      parent: theme,
      name: 'android:useBoundsForWidth',
      value: 'false',
      targetApi: '35',
    });
    // The app is never dark. On a dark phone, its white fields would get white hints.
    const style = getStyleParent(project.modResults, theme);
    if (style) style.$.parent = 'Theme.AppCompat.Light.NoActionBar';
    return project;
  });

/**
 * Hides the status bar whenever the app's window gets the focus. Android shows the bar in a new
 * activity, and for good after a system window or a look at the notifications.
 */
const HIDE_STATUS_BAR = `  override fun onWindowFocusChanged(hasFocus: Boolean) {
    super.onWindowFocusChanged(hasFocus)
    if (!hasFocus) return
    val bars = WindowInsetsControllerCompat(window, window.decorView)
    bars.systemBarsBehavior = WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE
    bars.hide(WindowInsetsCompat.Type.statusBars())
  }
`;
const IMPORTS = `import androidx.core.view.WindowInsetsCompat
import androidx.core.view.WindowInsetsControllerCompat`;

const withoutStatusBar: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    insertCode(project, 'status-bar-import', IMPORTS, { line: /^import android.os/ });
    insertCode(project, 'status-bar', HIDE_STATUS_BAR, {
      line: /^class MainActivity/,
      below: true,
    });
    return project;
  });

/**
 * Keeps the start screen's colour behind the app on iPhones. On Android, `app.config.ts` sets it.
 */
const BACKGROUND = `  override func customize(_ rootView: UIView) {
    super.customize(rootView)
    rootView.backgroundColor = UIColor(named: "SplashScreenBackground")
  }
`;

const withBackground: ConfigPlugin = (config) =>
  withAppDelegate(config, (project) => {
    const place = { line: /^class ReactNativeDelegate/, below: true };
    insertCode(project, 'background', BACKGROUND, place);
    return project;
  });

/**
 * Lets the app lock its screen on a large one, too. Otherwise Android 16 would turn the app with the
 * tablet.
 */
const KEEPS_LOCKS = 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY';

const withLocks: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const property = [{ $: { 'android:name': KEEPS_LOCKS, 'android:value': 'true' } }];
    Object.assign(getMainApplicationOrThrow(project.modResults), { property });
    return project;
  });

/** Sets up what surrounds the app's own views, and shows before the first of them is drawn. */
export const withWindow: ConfigPlugin = (config) =>
  withTheme(withLocks(withoutStatusBar(withBackground(config))));
