/*
 * Checks the conversions between the contest's wall-clock texts and instants, mainly where summer
 * time, midnight or rounding matters.
 */
import { endsTooEarly, instantsOf, proposedTimes, timesForShow } from './partyTimes';

test.each([
  ['2027-03-27', '20:00', '22:30', '2027-03-27T19:00', '2027-03-27T21:30'],
  ['2027-03-28', '20:00', '22:30', '2027-03-28T18:00', '2027-03-28T20:30'],
  ['2027-02-06', '22:00', '00:30', '2027-02-06T21:00', '2027-02-06T23:30'],
])('%s %s-%s is Stockholm’s time', (date, startTime, endTime, start, end) => {
  // Summer time begins on 28 March 2027, so 20:00 is 19:00 UTC on the day before and 18:00 UTC on
  // that day.
  expect(instantsOf({ date, startTime, endTime })).toEqual({
    startTime: `${start}:00.000Z`,
    endTime: `${end}:00.000Z`,
  });
});

test.each([
  ['14:10', '2027-01-09', '14:30', '16:00'],
  ['14:30', '2027-01-09', '15:00', '16:00'],
  ['22:10', '2027-01-09', '22:30', '00:00'],
  ['23:45', '2027-01-10', '00:00', '01:00'],
])('at %s the proposal is %s %s-%s', (now, date, startTime, endTime) => {
  // At 23:45 the start is 23:30 plus 30 minutes and the end 23:00 plus two hours, so `date` is
  // already the next day.
  const times = proposedTimes(Date.parse(`2027-01-09T${now}+01:00`));
  expect(times).toEqual({ date, startTime, endTime });
  expect(endsTooEarly(times)).toBe(false);
});

test('a show’s party may pass midnight', () => {
  const late = { date: '2027-02-06', startTime: '22:00', endTime: '00:30' };
  expect(timesForShow('2027-02-06T21:00:00Z')).toEqual(late);
});

// From 22:00 to 10:00 is exactly minus 12 hours, which `passesMidnight` doesn't accept. At 09:59
// the difference is a minute larger, so the end lies on the next day.
test.each([
  ['20:00', '19:30', true],
  ['20:00', '20:00', false],
  ['22:00', '00:30', false],
  ['22:00', '10:00', true],
  ['22:00', '09:59', false],
])('from %s to %s is refused: %s', (startTime, endTime, isRefused) =>
  expect(endsTooEarly({ date: '2027-02-06', startTime, endTime })).toBe(isRefused),
);
