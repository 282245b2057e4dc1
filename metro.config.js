const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The local backend, the tests and what they leave behind are no part of the app.
const outside = ['dist', 'e2e', 'server', 'test-results'].join('|');
const root = __dirname.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [new RegExp(`^${root}[/\\\\](${outside})[/\\\\]`)];

module.exports = config;
