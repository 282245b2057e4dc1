import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { checkRelease } from './scripts/checkRelease';
import { withFirebase } from './scripts/withFirebase';
import { withLastIntent } from './scripts/withLastIntent';
import { withOneDirection } from './scripts/withOneDirection';
import { withConnections } from './scripts/withConnections';
import { withWindow } from './scripts/withWindow';
import { environment, nativeSettings } from './src/core/settings/buildSettings';

checkRelease();

const isLive = environment === 'live';
const { arenaAddress, partnerAddress, bundleId, googleIosClientId } = nativeSettings;
const checkIns = [arenaAddress, partnerAddress].map((address) => new URL(address));
/**
 * Firebase's files, `google-services.json` for Android and `GoogleService-Info.plist` for iPhones.
 * Without them no push message arrives.
 */
const pushFile = process.env.GOOGLE_SERVICES_FILE || undefined;
const pushFileIos = process.env.GOOGLE_SERVICES_FILE_IOS || undefined;
/** Both stores refuse a number that they have seen. */
const buildNumber = process.env.BUILD_NUMBER;

/** The colour of the start screen, which stays until the first view is drawn. */
const NAVY = '#0E1340';

/** Packages add these by themselves, but the app needs none of them. */
const UNWANTED = [
  'ACCESS_NOTIFICATION_POLICY',
  'ACTIVITY_RECOGNITION',
  'FOREGROUND_SERVICE',
  'READ_EXTERNAL_STORAGE',
  'READ_MEDIA_AUDIO',
  'READ_MEDIA_IMAGES',
  'READ_MEDIA_VIDEO',
  'READ_MEDIA_VISUAL_USER_SELECTED',
  'RECEIVE_BOOT_COMPLETED',
  'SCHEDULE_EXACT_ALARM',
  'SYSTEM_ALERT_WINDOW',
];

/** The version comes from `package.json`. */
const config: ExpoConfig = {
  name: 'Kvintora',
  slug: 'kvintora',
  scheme: 'app',
  orientation: 'default',
  platforms: ['ios', 'android', 'web'],
  icon: './src/assets/app/icon.png',
  ios: {
    bundleIdentifier: bundleId,
    buildNumber,
    googleServicesFile: pushFileIos,
    entitlements: { 'aps-environment': 'development' },
    supportsTablet: true,
    // Otherwise an iPad ignores that the app stands upright.
    requireFullScreen: true,
    usesAppleSignIn: true,
    associatedDomains: [...new Set(checkIns.map(({ host }) => `applinks:${host}`))],
    infoPlist: {
      // The app hides it for good. On older iPhones it would also take room at first.
      UIStatusBarHidden: true,
      // A phone in any other language gets Swedish, and doesn't mirror the app.
      CFBundleDevelopmentRegion: 'sv',
      CFBundleLocalizations: ['sv', 'en'],
      CFBundleAllowMixedLocalizations: false,
      NSAppTransportSecurity: { NSAllowsArbitraryLoads: false, NSAllowsLocalNetworking: !isLive },
    },
  },
  android: {
    package: bundleId,
    versionCode: buildNumber ? Number(buildNumber) : undefined,
    googleServicesFile: pushFile,
    backgroundColor: NAVY,
    // Without it the badges of a card follow the phone only five times a second.
    permissions: ['android.permission.HIGH_SAMPLING_RATE_SENSORS'],
    blockedPermissions: UNWANTED.map((name) => `android.permission.${name}`),
    intentFilters: checkIns.map(({ hostname, pathname }) => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: { scheme: 'https', host: hostname, pathPrefix: pathname },
    })),
    adaptiveIcon: {
      foregroundImage: './src/assets/app/androidFront.png',
      backgroundImage: './src/assets/app/androidBack.png',
      monochromeImage: './src/assets/app/androidPlain.png',
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: './src/assets/app/favicon.png' },
  plugins: [
    'expo-font',
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-sensors', { motionPermission: 'Kvintora känner av när du vrider och lutar telefonen.' }],
    [
      'expo-build-properties',
      {
        // The local backend has no encryption.
        android: { usesCleartextTraffic: !isLive },
        // Firebase comes as frameworks. Its halves for React Native can't be such.
        ios: {
          useFrameworks: 'static',
          forceStaticLinking: ['RNFBApp', 'RNFBMessaging'],
          // iOS ends an app from Xcode 27 that has no scenes. SDK 58 will bring them by itself.
          enableSceneSupport: true,
        },
      },
    ],
    [
      '@react-native-google-signin/google-signin',
      { iosUrlScheme: googleIosClientId.split('.').reverse().join('.') },
    ],
    'expo-sqlite',
    'expo-apple-authentication',
    [
      // The app adds a picture to the library, but reads none. Apple wants words for that too,
      // because the package for sharing could do it.
      'expo-media-library',
      {
        photosPermission: 'Kvintora använder bara bilder som du själv väljer att dela.',
        savePhotosPermission: 'Kvintora sparar din profilbild bland dina bilder.',
        granularPermissions: [],
      },
    ],
    [
      'expo-splash-screen',
      {
        image: './src/assets/app/splash.png',
        imageWidth: 280,
        backgroundColor: NAVY,
        // Android 12 and later cut a circle out of it.
        android: { imageWidth: 240 },
      },
    ],
    [
      'react-native-notify-kit',
      {
        android: {
          icons: [
            { name: 'notification_icon', path: './src/assets/app/notification.png', type: 'small' },
          ],
        },
      },
    ],
    // It uploads the source maps of a release. Without a token it would stop the build.
    ...(process.env.SENTRY_AUTH_TOKEN ? ['@sentry/react-native'] : []),
  ],
};

const plugins = [withFirebase, withOneDirection, withWindow, withLastIntent, withConnections];

export default plugins.reduce((all, plugin) => plugin(all), config);
