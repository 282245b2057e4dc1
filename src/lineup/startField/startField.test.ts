/*
 * Checks the start field's calculations without rendering anything: how a season is split over the
 * page, how a grid is filled, and which numbers an entry is called under. `season` builds the
 * competitions, and `ids` and `rest` reduce them to numbers that a table can hold.
 */
import { unchecked } from '@/core/values/unchecked';
import { callNumbers } from '../state/callNumbers';
import type { FieldCompetition } from './fieldCompetition';
import { gridRows, oncePerArtist } from './gridRows';
import { weekBegins, weekOf } from './weekOf';

/**
 * The offset in the text fixes the moment, so the tests don't depend on the machine's time zone.
 */
const START = Date.parse('2027-01-09T20:00:00+01:00');
const DAY = 24 * 60 * 60 * 1000;

/**
 * Two heats, a qualification and a final. Only the first heat has results. `changes` apply only to
 * the final.
 */
function season(changes: Partial<FieldCompetition> = {}): FieldCompetition[] {
  // In the first heat, entry 101 has position 1 and goes on to the final, 102 has 2 and goes on to
  // the qualification, and 100 has 3 and goes on to neither.
  const heat = { 1: 1, 2: 1, 3: 2, 4: 3 };
  const outcomes = [heat, heat, { 1: 1, 2: 3 }, { 1: 1, 2: 2, 3: -1 }];
  return outcomes.map((positions, at) => ({
    competitionId: at + 1,
    start_time: new Date(START + 7 * at * DAY).toISOString(),
    positions,
    entries: [3, 1, 2].map((finalPosition, nr) => ({
      entry_id: 100 * (at + 1) + nr,
      ...(at === 0 && { finalPosition }),
    })),
    ...(at === 3 && changes),
  })) as FieldCompetition[];
}

const ids = (competition?: FieldCompetition) => competition?.entries.map((one) => one.entry_id);
const rest = (competitions: FieldCompetition[]) => competitions.map((one) => one.competitionId);

test.each([
  // Competition 2 begins on day 7. Its week begins seven days before, so day -1 is too early.
  { nr: 2, days: 7, current: 2, final: [101], semi: [102], others: [1] },
  { nr: 2, days: -1, current: undefined, final: undefined, semi: undefined, others: [1, 2] },
  // Competition 3 is the qualification: `semi` in the weeks before, and `current` in its own week.
  { nr: 3, days: 14, current: 3, final: [101], semi: undefined, others: [1, 2] },
  { nr: 4, days: 21, current: 4, final: undefined, semi: undefined, others: [1, 2, 3] },
  { nr: 0, days: 7, current: undefined, final: undefined, semi: undefined, others: [1, 2, 3, 4] },
  { nr: 99, days: 7, current: undefined, final: undefined, semi: undefined, others: [1, 2, 3, 4] },
])('competition $nr on day $days', ({ nr, days, current, final, semi, others }) => {
  // For the numbers 0 and 99 there is no competition, so `weekBegins` gives `Infinity` and no day
  // comes after it.
  const week = weekOf(season(), nr, START + days * DAY > weekBegins(season(), nr));
  expect(week.current?.competitionId).toBe(current);
  expect([ids(week.final), ids(week.semi), rest(week.rest)]).toEqual([final, semi, others]);
  expect(week.isDecidedFinal).toBe(false);
});

// `done` is set on the final alone, so with competition 3 as the current one the result stays
// false.
test('only a final with all its places is decided', () => {
  expect(weekOf(season({ done: true }), 4, true).isDecidedFinal).toBe(true);
  expect(weekOf(season({ done: true }), 3, true).isDecidedFinal).toBe(false);
});

// Entry 2 repeats contestant 1 and is dropped, which leaves the entries 0, 1, 3 and 4.
test('a grid shows an artist once and ends with a whole row', () => {
  const entries = [1, 2, 1, 3, 4].map((contestant_id, entry_id) => ({ entry_id, contestant_id }));
  const artists = oncePerArtist(unchecked(entries));
  const shape = (columns: number, fillUpTo?: number) =>
    gridRows(artists, columns, fillUpTo).map((cells) => cells.map((cell) => cell?.entry_id));
  expect(shape(3)).toEqual([
    [0, 1, 3],
    [4, undefined, undefined],
  ]);
  // Four artists are filled up to six cells, a multiple of 3, and only then cut into rows of five.
  expect(shape(5, 3)).toEqual([[0, 1, 3, 4, undefined], [undefined]]);
  expect(gridRows([], 3)).toEqual([]);
});

/**
 * Both numbers end in a space, because `callNumbers` joins the digits on without adding one.
 */
const numbers = { phone_1: '099-111 22 ', phone_2: '099-333 44 ' };
test.each([
  [{ start_number: 7 }, 1, '07'],
  [{ start_number: 12 }, 1, '12'],
  [{ start_number: undefined }, 1, '0'],
  [{ start_number: 7, phone_round1: '55', phone_round2: '56' }, 1, '55'],
  [{ start_number: 7, phone_round1: '55', phone_round2: '56' }, 2, '56'],
  [{ start_number: 7, phone_round1: '55', phone_round2: '56' }, 3, '07'],
  [{ start_number: 7, phone_round1: '55' }, 2, '07'],
])('%j is called in round %i under %s', (entry, round, digits) => {
  expect(callNumbers(numbers, unchecked(entry), round)).toEqual({
    regular: `099-111 22 ${digits}`,
    star: `099-333 44 ${digits}`,
  });
  // A missing number stays undefined and doesn't turn into the digits alone.
  expect(callNumbers({ phone_2: '1 ' }, unchecked(entry), round).regular).toBeUndefined();
});
