const expo = require('eslint-config-expo/flat');
const { defineConfig } = require('eslint/config');

module.exports = defineConfig([
  { ignores: ['dist/**', '.expo/**', 'android/**', 'ios/**', 'node_modules/**', '**/*.json'] },
  expo,
  {
    // Playwright names the function that hands a fixture over `use`.
    files: ['e2e/**'],
    rules: { 'react-hooks/rules-of-hooks': 'off' },
  },
  {
    files: ['src/**'],
    ignores: ['src/ui/text/Text.tsx', 'src/ui/controls/TextInput.tsx', '**/*.test.tsx'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          name: 'react-native',
          importNames: ['Text', 'TextInput'],
          message: "Take the app's own, from src/ui: it has the right face and size.",
        },
      ],
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: 'TSAsExpression > :matches(TSNeverKeyword, TSUnknownKeyword).typeAnnotation',
          message:
            'Read the value instead. Where a library forces the cast, disable this line and say why.',
        },
      ],
    },
  },
  {
    rules: {
      // The compiler sees to these, and much sooner.
      'import/export': 'off',
      'import/namespace': 'off',
      'import/no-named-as-default': 'off',
      'import/no-named-as-default-member': 'off',
      // A constant and its type may share a name; the compiler finds the real doubles.
      '@typescript-eslint/no-redeclare': 'off',
    },
  },
]);
