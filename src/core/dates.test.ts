import { playAppleDates } from '@/app/testing/playAppleDates';
import { dateTimeFromTimestamp, formatDate } from './dates';

playAppleDates();

const NEW_YEAR = Date.UTC(2026, 11, 31, 23, 5);

test('an iPhone writes every kind of date, in the contest’s time zone', () => {
  expect(dateTimeFromTimestamp(NEW_YEAR)).toBe('fre 1 januari 00:05');
  expect(formatDate(NEW_YEAR, 'EEEE d/M')).toBe('fredag 1/1');
  expect(formatDate(NEW_YEAR, 'dd MMM yyyy')).toBe('01 jan. 2027');
  // @ts-expect-error -- it would read "null"
  expect(formatDate(NEW_YEAR, 'cccc d/M')).toBe('null 1/1');
  // @ts-expect-error -- nobody has looked at this one
  formatDate(NEW_YEAR, String('d MMM'));
});
