const { getDefaultConfig } = require('expo/metro-config');

const { version } = require('./package.json');
const { trimLibraries } = require('./scripts/trimLibraries');

const config = getDefaultConfig(__dirname);

// The app needs neither the local backend nor the tests and their results.
const outside = ['dist', 'e2e', 'server', 'test-results'].join('|');
const root = __dirname.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [new RegExp(`^${root}[/\\\\](${outside})[/\\\\]`)];

// Settings and the version are written into the code, so a build with others can't use this cache.
config.cacheVersion = JSON.stringify([
  version,
  ...Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
]);

// The animation library says that it must be kept whole. In the browser that isn't true, so unused
// parts are removed.
config.serializer.experimentalSerializerHook = (graph) => {
  for (const module of graph.dependencies.values()) {
    if (/react-native-(reanimated|worklets)/.test(module.path)) module.sideEffects = false;
  }
};

function isNeverUsed({ originModulePath }, name, platform) {
  // The package for crash reports contains a recorder for web pages, which phones don't need.
  if (platform !== 'web') return /^@sentry-internal\/replay/.test(name);
  // The gesture library imports the whole animation library, for gestures outside the main thread,
  // and also its old engine. A browser uses neither.
  return (
    originModulePath.includes('react-native-gesture-handler') &&
    /^react-native-reanimated$|\/web_hammer\//.test(name)
  );
}

const trimmed = trimLibraries(__dirname);

config.resolver.resolveRequest = (context, name, platform) => {
  if (isNeverUsed(context, name, platform)) return { type: 'empty' };
  // During development the app gets the whole library, because the names that it imports change.
  if (!context.dev && trimmed.has(name)) return { type: 'sourceFile', filePath: trimmed.get(name) };
  return context.resolveRequest(context, name, platform);
};

// Runs a module only when it is first used, because the first screen needs few of them. In the
// browser this holds only for libraries: our own modules must run at once, because they declare
// there what the page should prefetch.
const ours = new Proxy({}, { has: (_, file) => !String(file).includes('node_modules') });
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, ...rest) => {
  const given = await getTransformOptions(entries, options, ...rest);
  const inlineRequires = options.platform === 'web' ? { blockList: ours } : true;
  return { ...given, transform: { ...given.transform, inlineRequires } };
};

module.exports = config;
