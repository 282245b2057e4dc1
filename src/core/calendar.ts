/* What the start needs of dates. It does without their library, which only `dates` imports. */

const HOUR = 3_600_000;

let locale = 'sv';

/** Dates are written in this language. */
export function setDateLocale(short = 'sv'): void {
  locale = short === 'ss' ? 'sv' : short;
}

export const dateLocale = (): string => locale;

/**
 * A date in milliseconds, for what is told apart by days. A text without a zone counts as winter
 * time, so in summer it is an hour off.
 */
export function roughTime(time: number | string): number {
  if (typeof time === 'number') return time;
  const text = time.trim().replace(' ', 'T');
  const hasZone = /([zZ]|[+-]\d\d:?\d\d)$/.test(text) || !text.includes('T');
  return Date.parse(hasZone ? text : `${text}+01:00`);
}

/** In the contest's time zone, where the new year begins an hour before UTC's. */
export const currentYear = (): number => new Date(Date.now() + HOUR).getUTCFullYear();
