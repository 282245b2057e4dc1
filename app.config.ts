import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { missingForRelease } from './src/core/settings/buildSettings';

const missing = missingForRelease();
if (missing.length) throw new Error(`A released build needs ${missing.join(', ')}.`);

const config: ExpoConfig = {
  name: 'Kvintora',
  slug: 'kvintora',
  scheme: 'app',
  version: '47.0.0',
  orientation: 'default',
  platforms: ['ios', 'android', 'web'],
  icon: './src/assets/app/icon.png',
  ios: { bundleIdentifier: 'example.kvintora.app', supportsTablet: true, usesAppleSignIn: true },
  android: {
    package: 'example.kvintora.app',
    adaptiveIcon: {
      foregroundImage: './src/assets/app/androidFront.png',
      backgroundImage: './src/assets/app/androidBack.png',
      monochromeImage: './src/assets/app/androidPlain.png',
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: './src/assets/app/favicon.png' },
  plugins: [
    'expo-font',
    'expo-secure-store',
    'expo-sqlite',
    'expo-apple-authentication',
    [
      'expo-splash-screen',
      { image: './src/assets/app/splash.png', imageWidth: 280, backgroundColor: '#0E1340' },
    ],
    [
      'expo-notifications',
      {
        icon: './src/assets/app/notification.png',
        color: '#ff00ff',
        defaultChannel: 'Kvintora',
      },
    ],
  ],
};

export default config;
