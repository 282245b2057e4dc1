const phone = {
  setupFiles: ['<rootDir>/src/app/testing/phone/setUp.ts'],
  // Tests have no second thread for animations.
  moduleNameMapper: {
    '^react-native-worklets$': 'react-native-worklets/lib/module/mock',
    // Without this, Jest would take the browser's version of this file.
    '^(@react-native-firebase/app/dist/module/internal/nativeModule)$': '$1AndroidIos',
  },
  // These packages are modules or TypeScript, which Node can't run directly.
  transformIgnorePatterns: [
    '/node_modules/(?!(@?react-native|@?expo|@noble|react-redux|fuzzysort|yoga-layout))',
  ],
  transform: {
    '\\.(jpe?g|png|webp|svg|mp[34]|ttf|zip)$': '<rootDir>/src/app/testing/assetNumbers.js',
  },
};

/**
 * The app's tests run as on an Android phone. Where the two systems differ much, they run as on an
 * iPhone too. The local backend and the scripts run in plain Node.
 */
module.exports = {
  // Some tests really encrypt or draw, which is slow while the bundler and the browser tests run.
  testTimeout: 60_000,
  // A call that a test has left without an answer would keep Jest running for ever.
  forceExit: true,
  projects: [
    {
      ...phone,
      displayName: 'app',
      preset: 'jest-expo/android',
      testMatch: ['<rootDir>/src/**/*.test.ts?(x)'],
    },
    {
      ...phone,
      displayName: 'ios',
      preset: 'jest-expo/ios',
      testMatch: [
        '<rootDir>/src/{app/walk,device/pickers,device/video}/*.test.tsx',
        '<rootDir>/src/{core/dates,device/network/ask}.test.ts',
        '<rootDir>/src/app/start/restartWhenResized.test.ts',
        '<rootDir>/src/app/store/onPhones.test.ts',
        '<rootDir>/src/backend/graphql/sendOperation.test.ts',
        '<rootDir>/src/core/life/reconnections.test.ts',
        '<rootDir>/src/device/network/push.test.ts',
        '<rootDir>/src/device/screen/ScreenRoot.test.tsx',
        '<rootDir>/src/device/storage/files.test.ts',
        '<rootDir>/src/frame/checkIn/linkInbox.test.ts',
        '<rootDir>/src/ui/pages/keptPlaces.test.tsx',
      ],
    },
    {
      displayName: 'server',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{art,server,scripts}/**/*.test.ts'],
      transform: { '\\.[jt]s$': ['babel-jest', { presets: ['babel-preset-expo'] }] },
      // The preset lets code read `process.env.EXPO_PUBLIC_…` through `expo/virtual`, which Node
      // can't run as it is.
      transformIgnorePatterns: ['/node_modules/(?!expo/virtual/)'],
    },
  ],
};
