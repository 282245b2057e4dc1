/*
 * Checks the wording of the reminder and which competition the prediction card shows. The second
 * table goes through `cardWith`, which builds a small state around competition 3 and lets each
 * case override parts of it.
 */
import { unchecked } from '@/core/values/unchecked';
import { predictionCard, reminderTime } from './predictionCard';

afterEach(() => jest.useRealTimers());

test.each([
  [2 * 24 * 60, null],
  [12 * 60, null],
  [12 * 60 - 1, '11 h 59 min'],
  [40, '40 min'],
  [0.5, ''],
  [-26 * 60, ''],
])('%d minutes before the deadline the reminder reads %j', (minutes, text) => {
  // The clock is in milliseconds and the deadline in seconds, so 1e12 and 1e9 are the same moment.
  jest.useFakeTimers({ now: 1e12 });
  expect(reminderTime(1e9 + minutes * 60)).toBe(text);
});

function cardWith(current: object, third: object = {}) {
  const competition = (competition_id: number) => ({
    competition_id,
    name: `D${competition_id}`,
    predictionsAvailable: 1,
    tippaDeadline: '2026-02-07 20:00:00',
  });
  // The viewer has marks for competition 2 alone, one right and one wrong. Its order score of 7.9
  // is rounded down to 7.
  return predictionCard(
    unchecked({
      app: { state: { current: { competitionNr: 3, ...current } } },
      user: { currentUserId: 'lo', users: { lo: { userId: 'lo' } } },
      lineup: {
        competitions: [competition(2), { ...competition(3), ...third }],
        entries: [{ entry_id: 201 }, { entry_id: 202 }],
      },
      results: { results: [2, 2, 2, 3].map((competition_id) => ({ competition_id })) },
      unfinished: { waiting: {} },
      predictions: {
        drafts: {},
        comps: { comp2: { lo: { result: [{ 201: 1 }, { 202: 0 }], orderscore: 7.9 } } },
      },
    }),
  );
}

// If competition 3 can't be predicted, the card falls back to competition 2. An unknown id finds
// no place in the list, which leaves no competition to show.
test.each([
  ['open', { availPredictions: [3] }, {}, { isShown: true, isOpen: true, hasResult: false }],
  ['without a deadline', {}, { tippaDeadline: '' }, { isShown: false }],
  ['of another kind', {}, { predictionsAvailable: 2 }, { isShown: false }],
  ['unknown', { competitionNr: 9 }, {}, { isShown: false }],
  ['scored, but not for the viewer', { predictionResults: 3 }, {}, { isShown: false }],
  [
    'not predictable',
    {},
    { predictionsAvailable: 0 },
    { isShown: true, hasResult: true, label: 'D2', correct: 1, score: 7 },
  ],
])('the card of a competition that is %s', (_, current, third, card) => {
  expect(cardWith(current, third)).toMatchObject(card);
});
