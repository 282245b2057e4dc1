import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { missingForRelease } from './src/core/buildSettings';

const missing = missingForRelease();
if (missing.length) throw new Error(`A released build needs ${missing.join(', ')}.`);

const config: ExpoConfig = {
  name: 'Kvintora',
  slug: 'kvintora',
  scheme: 'app',
  version: '47.0.0',
  orientation: 'default',
  userInterfaceStyle: 'light',
  platforms: ['ios', 'android', 'web'],
  ios: { bundleIdentifier: 'example.kvintora.app', supportsTablet: true, usesAppleSignIn: true },
  android: { package: 'example.kvintora.app' },
  web: { bundler: 'metro', output: 'single' },
  plugins: ['expo-font', 'expo-secure-store', 'expo-sqlite', 'expo-apple-authentication'],
};

export default config;
