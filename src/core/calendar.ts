/*
 * Simple functions for dates, which the app needs at its start. The large date library would slow
 * the start down, so only `dates.ts` imports it.
 */

import { setPageLanguage } from '@/device/screen/pageLanguage';

const HOUR = 3_600_000;

let locale = 'sv';

/**
 * Sets the language of dates and of screen readers, by its code in the list of languages. Devices
 * may not know the code "ss", and would write dates in their own language. So "ss" gives Swedish
 * dates.
 */
export function setDateLocale(short = 'sv'): void {
  locale = short === 'ss' ? 'sv' : short;
  setPageLanguage(locale);
}

export const dateLocale = (): string => locale;

/** Numbers below this are seconds: as milliseconds, they would mean a time before 1974. */
const OLDEST = 1e11;

/**
 * Reads a time, and returns it in milliseconds. It may be a number, the same number as a text, or a
 * date. If a date has a time of day but no zone, it counts as winter time, so in summer it is an
 * hour off.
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
