/** Jest has no `import()`. Tests get the module at once, as on a phone. */
const importAsOnPhones = ({ template }) => ({
  visitor: {
    Import({ parentPath: call }) {
      call.replaceWith(template.expression.ast`
        ((_result) => Object.assign(Promise.resolve(_result), { _result }))(
          require(${call.node.arguments[0]}),
        )`);
    },
  },
});

module.exports = function (api) {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  const isTest = api.env('test');
  // On phones, a module runs when it is first used (metro.config.js). The tests that play an iPhone
  // do the same, above all the walk through all screens. Other tests load all modules first, so
  // that the loading doesn't count as slowness of a single test.
  const playsIphone = isTest && api.caller((caller) => caller?.platform === 'ios');
  const lazyImports = playsIphone ? () => true : undefined;
  return {
    presets: [['babel-preset-expo', { worklets: false, reanimated: false, lazyImports }]],
    // Phones run animations on a thread of their own, from a copy of their code. The browser needs
    // no such copy.
    plugins: [
      ['react-native-worklets/plugin', { omitNativeOnlyData: isWeb }],
      ...(isTest ? [importAsOnPhones] : []),
    ],
  };
};
