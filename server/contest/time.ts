export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** Whole seconds since 1970. */
export const inSeconds = (time = Date.now()) => Math.floor(time / 1000);

const inStockholm = (time: number | Date, parts: Intl.DateTimeFormatOptions) =>
  new Date(time).toLocaleString('sv-SE', { timeZone: 'Europe/Stockholm', ...parts });

/** `dayOf` writes a time as "6 feb." and `clockOf` as "20:00", both in the contest's time zone. */
export const dayOf = (time: number | Date) => inStockholm(time, { day: 'numeric', month: 'short' });
export const clockOf = (time: number | Date) => inStockholm(time, { timeStyle: 'short' });
