import { registerRootComponent } from 'expo';

import { App } from './App';
import { build } from '@/core/settings/build';
import { late } from '@/device/late/late';
import { publishApp } from './publishApp';
import { silenceConsole } from './silenceConsole';

if (!__DEV__) silenceConsole();

publishApp();

// The first screen doesn't wait for it.
if (build.environment !== 'dev' && build.crashReports) {
  late(() => import('./reportCrashes'))
    .insist()
    .then(
      ({ reportCrashes }) => reportCrashes(),
      () => undefined,
    );
}

registerRootComponent(App);
