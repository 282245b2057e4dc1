const { getDefaultConfig } = require('expo/metro-config');

const { trimLibraries } = require('./scripts/trimLibraries');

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

// By its own account the animation library must run as a whole. In the browser it needn't, and what
// no screen uses of it can go.
config.serializer.experimentalSerializerHook = (graph) => {
  for (const module of graph.dependencies.values()) {
    if (/react-native-(reanimated|worklets)/.test(module.path)) module.sideEffects = false;
  }
};

function isNeverUsed({ originModulePath }, name, platform) {
  // The crash reports' package brings its recorder of web pages along to phones.
  if (platform !== 'web') return /^@sentry-internal\/replay/.test(name);
  // The gesture library asks for all of the animation library to run gestures beside the main
  // thread, and for its former engine. A browser uses neither.
  return (
    originModulePath.includes('react-native-gesture-handler') &&
    /^react-native-reanimated$|\/web_hammer\//.test(name)
  );
}

const trimmed = trimLibraries(__dirname);

config.resolver.resolveRequest = (context, name, platform) => {
  if (isNeverUsed(context, name, platform)) return { type: 'empty' };
  // While developing, any name of a library may be needed the next moment.
  if (!context.dev && trimmed.has(name)) return { type: 'sourceFile', filePath: trimmed.get(name) };
  return context.resolveRequest(context, name, platform);
};

// A module runs when it is first used, which most never are before the first screen. In the browser
// only those of libraries do: ours declare what is to be prefetched as they are imported.
const ours = new Proxy({}, { has: (_, file) => !String(file).includes('node_modules') });
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, ...rest) => {
  const given = await getTransformOptions(entries, options, ...rest);
  const inlineRequires = options.platform === 'web' ? { blockList: ours } : true;
  return { ...given, transform: { ...given.transform, inlineRequires } };
};

module.exports = config;
