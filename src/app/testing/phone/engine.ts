import { isAndroid } from './phone';

/** What Hermes lacks. The types and the lint refuse it in our own code, but not in the libraries. */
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

/** Texts that every phone reads as a date. Others may give NaN there. */
const DATE = /^\d{4}(-\d\d(-\d\d)?)?(T\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:\d\d)?)?$/;

/**
 * An iPhone's engine asks Apple for a format, such as "EEE d MMM", and finds the parts by its
 * letters. It doesn't know the letters for a weekday or a month that stands alone.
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
