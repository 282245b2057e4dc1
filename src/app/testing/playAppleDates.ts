/**
 * An iPhone's engine asks Apple for a format, such as "EEE d MMM", and finds the parts by its
 * letters. It doesn't know those of a weekday and a month that stand alone.
 */
export function playAppleDates(): void {
  const { formatToParts } = Intl.DateTimeFormat.prototype;
  Intl.DateTimeFormat.prototype.formatToParts = function (date) {
    const parts = formatToParts.call(this, date);
    const isAlone = !parts.some(({ type }) => type === 'day');
    return parts.map((part) =>
      isAlone && /weekday|month/.test(part.type) ? { ...part, type: 'literal' } : part,
    );
  };
}
