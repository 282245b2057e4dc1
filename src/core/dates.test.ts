import { isAndroid } from '@/app/testing/phone/phone';
import { dateTimeFromTimestamp, formatDate } from './dates';

const NEW_YEAR = Date.UTC(2026, 11, 31, 23, 5);

test('a phone writes every kind of date, in the contest’s time zone', () => {
  expect(dateTimeFromTimestamp(NEW_YEAR)).toBe('fre 1 januari 00:05');
  expect(formatDate(NEW_YEAR, 'EEEE d/M')).toBe('fredag 1/1');
  expect(formatDate(NEW_YEAR, 'dd MMM yyyy')).toBe('01 jan. 2027');
  // @ts-expect-error -- refused, because an iPhone writes "null" for the pattern `cccc`
  expect(formatDate(NEW_YEAR, 'cccc d/M')).toBe(isAndroid() ? 'fredag 1/1' : 'null 1/1');
  // @ts-expect-error -- the compiler can't check a pattern that is known only when the app runs
  formatDate(NEW_YEAR, String('d MMM'));
});
