import { daysLater, formatDate, timestamp, type Time } from '@/core/dates';

/** Date and time in the contest's time zone, as texts: "2027-02-06", "20:00". */
export interface PartyTimes {
  date: string;
  startTime: string;
  endTime: string;
}

export const dayOf = (time: Time): string => formatDate(time, 'yyyy-MM-dd');
export const clockOf = (time: Time): string => formatDate(time, 'HH:mm');

/** An end before the start means the next day. */
export function instantsOf({ date, startTime, endTime }: PartyTimes) {
  const end = daysLater(`${date}T${endTime}`, endTime < startTime ? 1 : 0);
  return {
    startTime: new Date(timestamp(`${date}T${startTime}`)).toISOString(),
    endTime: new Date(end).toISOString(),
  };
}

/** Times in a dialog. Only those that the app suggests can go past midnight. */
export interface PartyPlan extends PartyTimes {
  passesMidnight: boolean;
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

const planOf = (start: number, end: number): PartyPlan => ({
  date: dayOf(start),
  startTime: clockOf(start),
  endTime: clockOf(end),
  passesMidnight: dayOf(end) !== dayOf(start),
});

const lastWhole = (unit: number, time: number) => time - (time % unit);

/** From the next half hour to the full hour that is two hours ahead. */
export const proposedPlan = (now: number): PartyPlan =>
  planOf(lastWhole(30 * MINUTE, now) + 30 * MINUTE, lastWhole(HOUR, now) + 2 * HOUR);

export const planForShow = (start: Time): PartyPlan =>
  planOf(timestamp(start), timestamp(start) + 2.5 * HOUR);

export function changedPlan(plan: PartyPlan, change: Partial<PartyTimes>): PartyPlan {
  const next = { ...plan, ...change };
  return { ...next, passesMidnight: plan.passesMidnight && next.endTime < next.startTime };
}

export const endsTooEarly = ({ startTime, endTime, passesMidnight }: PartyPlan): boolean =>
  !passesMidnight && endTime < startTime;
