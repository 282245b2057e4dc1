import { changedPlan, endsTooEarly, instantsOf, planForShow, proposedPlan } from './partyTimes';

test.each([
  ['2027-03-27', '20:00', '22:30', '2027-03-27T19:00', '2027-03-27T21:30'],
  ['2027-03-28', '20:00', '22:30', '2027-03-28T18:00', '2027-03-28T20:30'],
  ['2027-02-06', '22:00', '00:30', '2027-02-06T21:00', '2027-02-06T23:30'],
])('%s %s-%s is Stockholm’s time', (date, startTime, endTime, start, end) => {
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
  const plan = proposedPlan(Date.parse(`2027-01-09T${now}+01:00`));
  expect(plan).toMatchObject({ date, startTime, endTime });
  expect(endsTooEarly(plan)).toBe(false);
});

test('a preset may pass midnight; an end that is picked too early may not', () => {
  const late = planForShow('2027-02-06T21:00:00Z');
  expect([late.endTime, endsTooEarly(late)]).toEqual(['00:30', false]);
  const sameDay = changedPlan(late, { endTime: '23:00' });
  expect(endsTooEarly(changedPlan(sameDay, { endTime: '21:30' }))).toBe(true);
});
