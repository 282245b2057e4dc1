import { daysLater, formatDate, timestamp, type Time } from '@/core/dates';

/** Date and time in the contest's time zone, as texts: "2027-02-06", "20:00". */
export interface PartyTimes {
  date: string;
  startTime: string;
  endTime: string;
}

export const dayOf = (time: Time): string => formatDate(time, 'yyyy-MM-dd');
export const clockOf = (time: Time): string => formatDate(time, 'HH:mm');

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/**
 * The milliseconds from the start to the end, as if both were on the same day. Negative if the end
 * is earlier.
 */
const lengthOf = ({ startTime, endTime }: PartyTimes): number =>
  timestamp(`2000-01-01T${endTime}`) - timestamp(`2000-01-01T${startTime}`);

/** From 22:00 to 00:30 means the next day, but from 20:00 to 19:30 is a slip. */
const passesMidnight = (times: PartyTimes): boolean => lengthOf(times) < -12 * HOUR;

export const endsTooEarly = (times: PartyTimes): boolean =>
  lengthOf(times) < 0 && !passesMidnight(times);

export const beginsTooEarly = (times: PartyTimes, now: number): boolean =>
  timestamp(`${times.date}T${times.startTime}`) <= now;

export function instantsOf(times: PartyTimes) {
  const { date, startTime, endTime } = times;
  const end = daysLater(`${date}T${endTime}`, passesMidnight(times) ? 1 : 0);
  return {
    startTime: new Date(timestamp(`${date}T${startTime}`)).toISOString(),
    endTime: new Date(end).toISOString(),
  };
}

const timesOf = (start: number, end: number): PartyTimes => ({
  date: dayOf(start),
  startTime: clockOf(start),
  endTime: clockOf(end),
});

const lastWhole = (unit: number, time: number) => time - (time % unit);

/**
 * The times that are filled in for a new party: 19:30 to 21:00 if it is 19:10 now, and 20:00 to
 * 21:00 if it is 19:40.
 */
export const proposedTimes = (now: number): PartyTimes =>
  timesOf(lastWhole(30 * MINUTE, now) + 30 * MINUTE, lastWhole(HOUR, now) + 2 * HOUR);

export const timesForShow = (start: Time): PartyTimes =>
  timesOf(timestamp(start), timestamp(start) + 2.5 * HOUR);
