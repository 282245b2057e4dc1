import { daysLater, formatDate, timestamp, type Time } from '@/core/dates';

/** As they stand on a calendar and a clock in the contest's zone: "2027-02-06", "20:00". */
export interface PartyTimes {
  date: string;
  startTime: string;
  endTime: string;
}

export const dayOf = (time: Time): string => formatDate(time, 'yyyy-MM-dd');
export const clockOf = (time: Time): string => formatDate(time, 'HH:mm');

/** An end that is earlier than the start lies on the next day. */
export function instantsOf({ date, startTime, endTime }: PartyTimes) {
  const end = daysLater(`${date}T${endTime}`, endTime < startTime ? 1 : 0);
  return {
    startTime: new Date(timestamp(`${date}T${startTime}`)).toISOString(),
    endTime: new Date(end).toISOString(),
  };
}
