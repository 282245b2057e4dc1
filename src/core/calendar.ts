/* What the start needs of dates. It does without their library, which only `dates` imports. */

const HOUR = 3_600_000;

let locale = 'sv';

/** Dates are written in this language. */
export function setDateLocale(short = 'sv'): void {
  locale = short === 'ss' ? 'sv' : short;
}

export const dateLocale = (): string => locale;

/** In the contest's time zone, where the new year begins an hour before UTC's. */
export const currentYear = (): number => new Date(Date.now() + HOUR).getUTCFullYear();
