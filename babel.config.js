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
  return {
    presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
    // The browser runs animations as they stand and needs no copy of their text.
    plugins: [
      ['react-native-worklets/plugin', { omitNativeOnlyData: isWeb }],
      ...(api.env('test') ? [importAsOnPhones] : []),
    ],
  };
};
