/*
 * What the start needs to know of dates, without the large date library, which only `dates.ts`
 * imports.
 */

const HOUR = 3_600_000;

let locale = 'sv';

/** Dates are written in this language. */
export function setDateLocale(short = 'sv'): void {
  locale = short === 'ss' ? 'sv' : short;
}

export const dateLocale = (): string => locale;

/** Smaller numbers are seconds: as milliseconds, they would mean a time before 1974. */
const OLDEST = 1e11;

/**
 * A time in milliseconds, from a number, the same number as a text, or a date. A date without a zone
 * counts as winter time, so in summer it is an hour off.
 */
export function roughTime(time: number | string): number {
  const text = String(time).trim().toUpperCase().replace(' ', 'T');
  const number = Number(text || NaN);
  if (!Number.isNaN(number)) return number < OLDEST ? number * 1000 : number;
  // Phones read a zone only with a colon, as in "+01:00".
  const zoned = text.replace(/([+-]\d\d)(\d\d)$/, '$1:$2');
  const hasZone = /(Z|[+-]\d\d:\d\d)$/.test(zoned) || !text.includes('T');
  return Date.parse(hasZone ? zoned : `${text}+01:00`);
}

/** In the contest's time zone, where the new year begins an hour before UTC's. */
export const currentYear = (): number => new Date(Date.now() + HOUR).getUTCFullYear();
