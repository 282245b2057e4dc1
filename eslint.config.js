/**
 * Lints the project with Expo's rules and adds bans for `src`, where code must work on phones and
 * in browsers and show its words in several languages. Each constant below pairs a selector for
 * the syntax tree with a message that names the replacement, and the blocks at the end choose
 * among them by file path. When two blocks set the same rule for one file, the later options
 * replace the earlier ones, so the longer lists repeat the entries of the shorter.
 */
const expo = require('eslint-config-expo/flat');
const { defineConfig } = require('eslint/config');

/**
 * Matches the keyword only as the direct target of `as`. In `x as unknown as Song` the inner cast
 * is reported, while `x as unknown[]` or a parameter of type `unknown` passes.
 */
const FORCED_CAST = {
  selector: 'TSAsExpression > :matches(TSNeverKeyword, TSUnknownKeyword).typeAnnotation',
  message:
    'Read the value instead. Where a library forces the cast, disable this line and say why.',
};

/**
 * The wrapping call may be any number of levels up, so `late(() => import('./a'))` passes. It must
 * be called by its bare name: `tools.late(() => import('./a'))` is reported.
 */
const BARE_IMPORT = {
  selector: 'ImportExpression:not(CallExpression[callee.name=/^late(View)?$/] ImportExpression)',
  message:
    'Fetch it through late() or lateView(), which bring the shared file first and ask again.',
};

/**
 * The value isn't looked at, so `fontStyle: 'normal'` is reported too.
 */
const SLANTED = {
  selector: 'Property[key.name="fontStyle"]',
  message: 'On Android this brings the system’s font. Take `italics`, from loadFonts.',
};

/**
 * Sees only a role written as a plain string: `<View role="alert">` is reported, `role={kind}` is
 * not.
 */
const SILENT_ALERT = {
  selector:
    'JSXOpeningElement:not([name.name="Aloud"]) > JSXAttribute[name.name="role"][value.value=/^(alert|status)$/]',
  message: 'On a phone nobody hears it. Take Aloud, from src/ui/text.',
};

/** Texts with a word in them, except for the few that read the same in every language. */
const WORDS = '/^(?!\\s*(Kvintora|Brakko|Quiz|LIVE|info|plus)\\s*$).*\\p{L}{2}/su';
/**
 * Places whose text a person sees or hears. Attributes count by the end of their name, in any
 * case: `accessibilityLabel` and `subtitle` match, `titleStyle` and `testID` don't.
 */
const SHOWN =
  ':matches(JSXElement, JSXFragment, JSXAttribute[name.name=/(label|placeholder|title|text|hint|heading|headline)$/i])';
const BRACES = `${SHOWN} > JSXExpressionContainer`;
/**
 * Expressions that can hand one of their strings on to the screen. Of the binary ones only `+`
 * does: in `kind === 'film' && …` the word is merely compared, so it passes.
 */
const COMPOUND =
  ':matches(ConditionalExpression, LogicalExpression, BinaryExpression[operator="+"])';
/**
 * Each place is a direct parent, so a key inside a call such as `t('some key')` isn't taken for
 * shown text. Two levels of COMPOUND cover `{a ? 'One' : b ? 'Two' : 'Three'}`, and a third level
 * goes unseen. WORDS wants two letters in a row, so "5 s" passes. The last two selectors catch å,
 * ä and ö in any attribute and in a call's first argument, whatever its name.
 */
const LOOSE_WORDS = {
  selector: [
    `JSXText[value=${WORDS}]`,
    ...[SHOWN, BRACES, `${BRACES} > ${COMPOUND}`, `${BRACES} > ${COMPOUND} > ${COMPOUND}`].flatMap(
      (place) => [
        `${place} > Literal[value=${WORDS}]`,
        `${place} > TemplateLiteral:has(> TemplateElement[value.raw=${WORDS}])`,
      ],
    ),
    'JSXAttribute > Literal[value=/[åäö]/i]',
    'CallExpression > Literal:first-child[value=/[åäö]/i]',
  ].join(', '),
  message: 'Look it up with useTexts, by a key that has its English.',
};

// `src/ui/a.tsx` ends with all five syntax entries, `src/ui/a.ts` with three and `src/device/a.ts`
// with FORCED_CAST alone, so a new entry must go into each list whose files it should cover.
// `ignores` alone in a block takes paths out of linting altogether, but beside `files` it narrows
// only that block.
module.exports = defineConfig([
  {
    ignores: [
      'dist/**',
      'test-results/**',
      '.expo/**',
      'android/**',
      'ios/**',
      'node_modules/**',
      '**/*.json',
    ],
  },
  expo,
  {
    // Playwright calls its function `use`, which looks like a hook.
    files: ['e2e/**'],
    rules: { 'react-hooks/rules-of-hooks': 'off' },
  },
  {
    files: ['src/**'],
    ignores: [
      'src/ui/motion.ts',
      'src/ui/text/Text.tsx',
      'src/ui/fields/TextInput.tsx',
      'src/ui/controls/{Pressable,StillTouchable,Touchable}.tsx',
      'src/ui/theme/widgets/ThemeSwitch.tsx',
      'src/device/screen/column.ts',
      'src/core/dates.ts',
      // The simulated phone needs React Native's own parts.
      'src/app/{walk,testing/phone}/**',
      '**/*.test.tsx',
    ],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          name: 'react-native',
          importNames: ['Text', 'TextInput'],
          message: "Take the app's own, from src/ui: it has the right face and size.",
        },
        {
          name: 'react-native',
          importNames: ['TouchableOpacity', 'Switch'],
          message:
            "Take Touchable or Theme.Switch, from src/ui: a phone's screen reader hears what they are.",
        },
        {
          name: 'react-native',
          importNames: ['Pressable', 'TouchableWithoutFeedback'],
          message:
            'Take Pressable or StillTouchable, from src/ui/controls: a double tap must not press what comes next.',
        },
        {
          name: 'react-native',
          importNames: ['Dimensions', 'useWindowDimensions'],
          message: 'The app may stand in a column of the window: measure with core/deviceMetrics.',
        },
        {
          name: 'react-native',
          importNames: ['Modal'],
          message: 'Take ModalLayer, from src/ui/modal.',
        },
        {
          name: 'luxon',
          message: 'Take core/dates: its patterns are those that an iPhone can write.',
        },
        {
          name: 'react-native-reanimated',
          importNames: ['withRepeat'],
          message: 'With less motion it stays at its beginning. Take one from src/ui/motion.ts.',
        },
      ],
    },
  },
  {
    // What phones lack. tsconfig.phones.json finds other missing methods, but not these.
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['**/*.web.{ts,tsx}', '**/*.test.{ts,tsx}', '**/{testing,walk}/**', '**/browser*.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...[
          ...['window', 'document', 'navigator', 'location', 'localStorage', 'sessionStorage'],
          ...['indexedDB', 'crypto', 'Buffer', 'FinalizationRegistry', 'WebAssembly'],
        ].map((name) => ({ name, message: 'Phones lack it: it belongs in a twin in src/device.' })),
      ],
      'no-restricted-properties': [
        'error',
        ...[
          'PluralRules',
          'RelativeTimeFormat',
          'ListFormat',
          'Segmenter',
          'DisplayNames',
          'Locale',
        ].map((property) => ({ object: 'Intl', property, message: 'Hermes lacks it.' })),
        ...['toRelative', 'toRelativeCalendar'].map((property) => ({
          property,
          message: 'It needs Intl.RelativeTimeFormat, which Hermes lacks.',
        })),
      ],
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      'no-restricted-syntax': ['error', FORCED_CAST],
    },
  },
  {
    // Only the phones' modules in src/device may use `import()` as it is: a phone has all code from
    // the start, while a browser has to fetch it.
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['src/device/**/!(*.web).{ts,tsx}', '**/*.test.{ts,tsx}', '**/{testing,walk}/**'],
    rules: {
      'no-restricted-syntax': ['error', FORCED_CAST, BARE_IMPORT, SLANTED],
    },
  },
  {
    files: ['src/**/*.tsx'],
    ignores: ['src/device/**', '**/*.test.tsx', '**/{testing,walk,gallery}/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        FORCED_CAST,
        BARE_IMPORT,
        SLANTED,
        SILENT_ALERT,
        LOOSE_WORDS,
      ],
    },
  },
  {
    rules: {
      // The compiler checks these, and faster.
      'import/export': 'off',
      'import/namespace': 'off',
      'import/no-named-as-default': 'off',
      'import/no-named-as-default-member': 'off',
      // A constant and its type may have the same name. The compiler finds real duplicates.
      '@typescript-eslint/no-redeclare': 'off',
    },
  },
]);
