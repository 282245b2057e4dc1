const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The local backend, the tests and what they leave behind are no part of the app.
const outside = ['dist', 'e2e', 'server', 'test-results'].join('|');
const root = __dirname.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [new RegExp(`^${root}[/\\\\](${outside})[/\\\\]`)];

// Settings are written into the code, so what was built for other settings may not be used again.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);

module.exports = config;
