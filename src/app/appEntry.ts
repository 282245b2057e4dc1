import { registerRootComponent } from 'expo';

import { App } from './App';
import { build } from '@/core/settings/build';
import { silenceConsole } from './silenceConsole';

if (!__DEV__) silenceConsole();

// Spelled out, so that the bundler leaves the whole module out of a released build.
if (process.env.EXPO_PUBLIC_ENVIRONMENT !== 'live') {
  void import('./publishApp').then(({ publishApp }) => publishApp());
}

// The first screen doesn't wait for it.
if (build.environment !== 'dev' && build.crashReports) {
  import('./reportCrashes').then(
    ({ reportCrashes }) => reportCrashes(),
    () => undefined,
  );
}

registerRootComponent(App);
