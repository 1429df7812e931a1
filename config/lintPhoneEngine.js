// Lint rules against language features that the type check and browsers accept, but the phone's
// engine does not have.
const LACKS = "The phone's engine does not have this.";
const FORMATTERS =
  'Use src/domain/formatters.ts, which caches formatters and handles differences on Android.';

const MEMBERS = {
  AbortSignal: 'abort',
  Array: 'fromAsync',
  globalThis: 'crypto',
  Intl: 'DisplayNames DurationFormat ListFormat Locale PluralRules RelativeTimeFormat Segmenter supportedValuesOf',
  Map: 'groupBy',
  Object: 'groupBy',
  RegExp: 'escape',
  Response: 'json',
};
const METHODS = 'formatRange formatRangeToParts throwIfAborted toSorted';

const HELPER = '/^(drop|every|filter|find|flatMap|forEach|map|reduce|some|take|toArray)$/';
const ITERATOR = '/^(entries|keys|matchAll|values)$/';

const lacking = [
  { selector: 'Literal[regex.flags=/v/]', message: LACKS },
  {
    selector: `MemberExpression[property.name=${HELPER}][object.callee.property.name=${ITERATOR}]:not([object.callee.object.name='Object'])`,
    message: `${LACKS} Spread the iterator into an array first.`,
  },
];
const ownFormatters = [
  {
    selector: ":matches(NewExpression, CallExpression)[callee.object.name='Intl']",
    message: FORMATTERS,
  },
  {
    selector: 'MemberExpression[property.name=/^toLocale(Date|Time)?String$/]',
    message: FORMATTERS,
  },
];

/** @type {import('eslint').Linter.Config[]} */
module.exports = [
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['**/*.web.*', '**/*.test.*', 'src/testing/**'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...['crypto', 'FinalizationRegistry', 'Iterator'].map((name) => ({ name, message: LACKS })),
      ],
      'no-restricted-properties': [
        'error',
        ...METHODS.split(' ').map((property) => ({ property, message: LACKS })),
        ...Object.entries(MEMBERS).flatMap(([object, names]) =>
          names.split(' ').map((property) => ({ object, property, message: LACKS })),
        ),
      ],
      'no-restricted-syntax': ['error', ...lacking, ...ownFormatters],
    },
  },
  {
    files: ['src/domain/formatters.ts'],
    rules: { 'no-restricted-syntax': ['error', ...lacking] },
  },
];
