/**
 * On Android, Expo's `fetch` passes on an answer that has broken off as if it were whole. React
 * Native's own notices it. Expo's preset reads this while it translates Expo's packages.
 */
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

/**
 * React Native's `fetch` hands over each answer in a timer. Android stops those when the app leaves the
 * front, so whatever waits for an answer, such as the last heart, would stay on the phone.
 */
const answerAtOnce = ({ types }) => ({
  visitor: {
    CallExpression({ node }) {
      if (!types.isIdentifier(node.callee, { name: 'setTimeout' })) return;
      node.callee = types.identifier('queueMicrotask');
      node.arguments.length = 1;
    },
  },
});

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
    // The bundler first reads this without a file.
    overrides: [{ test: (file = '') => file.includes('whatwg-fetch'), plugins: [answerAtOnce] }],
  };
};
