import { DateTime, Duration, Settings } from 'luxon';

import { dateLocale } from './calendar';

/** A time in milliseconds, a date as text, or a `Date`. */
export type Time = number | string | Date;

const MONTHS = [
  'Januari',
  'Februari',
  'Mars',
  'April',
  'Maj',
  'Juni',
  'Juli',
  'Augusti',
  'September',
  'Oktober',
  'November',
  'December',
];

// `DateTime` counts in the contest's time zone, whatever zone the device is in.
Settings.defaultZone = 'Europe/Stockholm';

function dateTime(time: Time): DateTime {
  if (typeof time === 'number') return DateTime.fromMillis(time);
  if (typeof time !== 'string') return DateTime.fromJSDate(time);
  return DateTime.fromISO(time.replace(' ', 'T'));
}

/** A date in milliseconds; a text without a zone is a time in the contest's zone. */
export const timestamp = (time: Time): number => dateTime(time).toMillis();

/** The same time of day, `days` calendar days later. */
export const daysLater = (time: Time, days: number): number =>
  dateTime(time).plus({ days }).toMillis();

/**
 * On an iPhone, the patterns `ccc` (a weekday) and `LLL` (a month) give the text "null". So the
 * compiler refuses them. Use `EEE` and `MMM`.
 */
type Writable<Pattern extends string> = string extends Pattern
  ? never
  : Pattern extends `${string}${'c' | 'L'}${string}`
    ? never
    : Pattern;

/** A date in a pattern such as "d MMM HH:mm". */
export const formatDate = <Pattern extends string>(
  time: Time,
  pattern: Writable<Pattern>,
): string => dateTime(time).setLocale(dateLocale()).toFormat(pattern);

export const dateTimeFromTimestamp = (time: Time): string => formatDate(time, 'EEE d MMMM HH:mm');

export interface Remaining {
  d: number;
  h: number;
  m: number;
}

/** `fromMillis` throws if `instant` is no number. An invalid duration has only `NaN` parts. */
const untilSeconds = (instant: number) =>
  Number.isFinite(instant)
    ? Duration.fromMillis(instant * 1000 - Date.now(), { locale: dateLocale() })
    : Duration.invalid('no such time');

/**
 * The time from now until `instant`, which is in seconds: a duration or, with `inParts`, its days,
 * hours and minutes. Once the instant has passed, the duration and `d` are negative.
 */
export function calculateTimeRemaining(instant: number): Duration;
export function calculateTimeRemaining(instant: number, inParts: true): Remaining;
export function calculateTimeRemaining(instant: number, inParts = false): Duration | Remaining {
  const left = untilSeconds(instant);
  if (!inParts) return left;
  const minutes = Math.trunc(left.as('minutes'));
  return { d: Math.floor(left.as('days')), h: Math.trunc(minutes / 60) % 24, m: minutes % 60 };
}

/**
 * How much is left of the 24 hours that began at `start`, such as those for a move in the quiz. It
 * is a text such as "3 h" or "50 min" or, with `hoursOnly`, the number of hours.
 */
export function approximateTimeLeft(start: Time, hoursOnly: true): number;
export function approximateTimeLeft(start: Time, hoursOnly?: false): string;
export function approximateTimeLeft(start: Time, hoursOnly = false): number | string {
  const end = dateTime(start).plus({ hours: 24 }).toSeconds();
  const { h, m } = calculateTimeRemaining(end, true);
  const hours = h > 0 && m > 30 ? h + 1 : h;
  if (hoursOnly) return Math.max(hours, 0);
  return hours > 0 ? `${hours} h` : `${Math.max(m, 1)} min`;
}

/**
 * The current minute, as a number. In the address of a picture, it makes the app load the picture
 * anew after a minute.
 */
export const roundedTimestamp = (): number => Math.ceil(Date.now() / 60_000);

export const pad = (value: number): string | number => (value < 10 ? `0${value}` : value);

/** The date of a time, in the device's time zone, as "2026-02-28". */
export function convertDate(time: Time): string {
  const date = new Date(time);
  return [date.getFullYear(), pad(date.getMonth() + 1), pad(date.getDate())].join('-');
}

/**
 * As "7 Februari".
 * @public For later screens.
 */
export function getDayMonth(time: Time): string {
  const date = new Date(time);
  return `${date.getDate()} ${MONTHS[date.getMonth()]}`;
}

/**
 * As "7 Februari 2027".
 * @public For later screens.
 */
export const getDayMonthYear = (time: Time): string =>
  `${getDayMonth(time)} ${new Date(time).getFullYear()}`;
