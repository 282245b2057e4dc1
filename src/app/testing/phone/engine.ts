import { isAndroid } from './phone';

/**
 * What is missing in Hermes, the phones' JavaScript engine. In our own code, the types and the lint
 * refuse these functions, but a library may still call them.
 */
const LACKING: [object, string[]][] = [
  [Array.prototype, ['toReversed', 'toSorted', 'toSpliced', 'with']],
  [Object, ['groupBy']],
  [Map, ['groupBy']],
  [Promise, ['withResolvers']],
  [
    Intl,
    ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'Segmenter', 'DisplayNames', 'Locale'],
  ],
  [globalThis, ['FinalizationRegistry']],
];

/** Texts that every phone reads as a date. For any other, some phones give NaN. */
const DATE = /^\d{4}(-\d\d(-\d\d)?)?(T\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:\d\d)?)?$/;

/**
 * If a date is formatted without its day of the month, an iPhone's `formatToParts` gives the
 * weekday and the month the wrong type, "literal". Numbers have no `formatToParts` there.
 */
function playAppleDates(): void {
  const { formatToParts } = Intl.DateTimeFormat.prototype;
  Intl.DateTimeFormat.prototype.formatToParts = function (date) {
    const parts = formatToParts.call(this, date);
    const isAlone = !parts.some(({ type }) => type === 'day');
    return parts.map((part) =>
      isAlone && /weekday|month/.test(part.type) ? { ...part, type: 'literal' } : part,
    );
  };
  Reflect.deleteProperty(Intl.NumberFormat.prototype, 'formatToParts');
}

/** Lets the code run as on Hermes, the phones' engine. */
export function playEngine(): void {
  for (const [owner, names] of LACKING)
    for (const name of names) Reflect.deleteProperty(owner, name);
  const { parse } = Date;
  Date.parse = (text) => (DATE.test(text) ? parse(text) : NaN);
  if (!isAndroid()) playAppleDates();
}
