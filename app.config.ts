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
/** Raised for each upload, because both stores refuse a number that they have seen. */
const buildNumber = process.env.BUILD_NUMBER;

/** The colour of the start screen, which stays until the first view is drawn. */
const NAVY = '#0E1340';

/** Permissions that packages add by themselves. The app needs none of them. */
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
    // Without this, an iPad turns the app even where the app keeps itself upright.
    requireFullScreen: true,
    usesAppleSignIn: true,
    associatedDomains: [...new Set(checkIns.map(({ host }) => `applinks:${host}`))],
    infoPlist: {
      // The app hides the status bar for good. On older iPhones it would take room until then.
      UIStatusBarHidden: true,
      // A phone in a language that isn't listed here gets Swedish, and doesn't mirror the app.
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
    // Without this permission, the badges of a card follow the phone only five times a second.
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
        // The local backend is called over plain HTTP, which Android allows only if this is true.
        android: { usesCleartextTraffic: !isLive },
        // Firebase itself must be built as frameworks, but its packages for React Native can't be.
        ios: {
          useFrameworks: 'static',
          forceStaticLinking: ['RNFBApp', 'RNFBMessaging'],
          // Built with Xcode 27, an app without scenes is ended by iOS. From SDK 58 on, Expo adds
          // scenes by itself.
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
      // The app adds a picture to the photo library, but reads none. Apple wants a text about
      // reading too, because the package for sharing could do it.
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
        // Android 12 and later show only a circle of the picture.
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
    // This plugin uploads the source maps of a release. Without a token it would stop the build.
    ...(process.env.SENTRY_AUTH_TOKEN ? ['@sentry/react-native'] : []),
  ],
};

const plugins = [withFirebase, withOneDirection, withWindow, withLastIntent, withConnections];

export default plugins.reduce((all, plugin) => plugin(all), config);
