const phone = {
  setupFiles: ['<rootDir>/src/app/testing/quietNetwork.ts'],
  // There is no second thread for the animations here.
  moduleNameMapper: { '^react-native-worklets$': 'react-native-worklets/lib/module/mock' },
  // These come as modules or with types, which Node can't run as they are.
  transformIgnorePatterns: [
    '/node_modules/(?!(@?react-native|@?expo|@noble|react-redux|fuzzysort))',
  ],
};

/**
 * The app's code runs as on an Android phone, and the walk through it as on an iPhone too; the local
 * backend and the scripts run in plain Node.
 */
module.exports = {
  // Sealing and drawing are real, and take their time beside the bundler and the browser tests.
  testTimeout: 60_000,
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
      testMatch: ['<rootDir>/src/app/walk/*.test.tsx'],
    },
    {
      displayName: 'server',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{art,server,scripts}/**/*.test.ts'],
      transform: { '\\.ts$': ['babel-jest', { presets: ['babel-preset-expo'] }] },
    },
  ],
};
