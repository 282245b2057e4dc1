import { convertDate, pad } from '@/core/dates';
import type { Texts } from '@/core/texts/texts';

/* The chat shows days and times in the device's time zone, not in the contest's. */

const DAY = 86_400_000;

/**
 * The number of a day in the calendar. The next day has the next number, even if the clocks are
 * changed in between.
 */
export function dayOf(time: string | number): number {
  const date = new Date(time);
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY;
}

export function clockTime(time: string): string {
  const date = new Date(time);
  return `${pad(date.getHours())}:${pad(date.getMinutes())}`;
}

const WEEKDAYS = [
  ['sunday', 'I söndags {{time}}'],
  ['monday', 'I måndags {{time}}'],
  ['tuesday', 'I tisdags {{time}}'],
  ['wednesday', 'I onsdags {{time}}'],
  ['thursday', 'I torsdags {{time}}'],
  ['friday', 'I fredags {{time}}'],
  ['saturday', 'I lördags {{time}}'],
] as const;

/**
 * The day and time of `moment`, such as "Igår 19:05". Only the date if that day is a week ago or
 * more, or still to come.
 */
export function calendarText(moment: string, t: Texts): string {
  const time = clockTime(moment);
  const daysAgo = dayOf(Date.now()) - dayOf(moment);
  if (daysAgo === 0) return t('today', 'Idag {{time}}', { time });
  if (daysAgo === 1) return t('yesterday', 'Igår {{time}}', { time });
  if (daysAgo < 0 || daysAgo >= 7) return convertDate(moment);
  const [weekday, text] = WEEKDAYS[new Date(moment).getDay()];
  return t(`last_${weekday}`, text, { time });
}
