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
  // The bundler has phones run a module when it is first used (metro.config.js). The walk does the
  // same as an iPhone; the tests beside it would take the loading for their own slowness.
  const isWalk = isTest && api.caller((caller) => caller?.platform === 'ios');
  const lazyImports = isWalk ? () => true : undefined;
  return {
    presets: [['babel-preset-expo', { worklets: false, reanimated: false, lazyImports }]],
    // The browser runs animations as they stand and needs no copy of their text.
    plugins: [
      ['react-native-worklets/plugin', { omitNativeOnlyData: isWeb }],
      ...(isTest ? [importAsOnPhones] : []),
    ],
  };
};
