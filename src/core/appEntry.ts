import { registerRootComponent } from 'expo';

import { App } from './App';

// Spelled out, so that the bundler leaves the whole module out of a released build.
if (process.env.EXPO_PUBLIC_ENVIRONMENT !== 'live') {
  void import('./publishApp').then(({ publishApp }) => publishApp());
}

registerRootComponent(App);
