/*
 * Plays a whole evening of the show by setting the clock, and checks the state, places, deadlines
 * and friends' votes at chosen seconds. Each test starts with a fresh world at second 0, in which
 * Lo has logged in on one device. The votes are then sent from that same device, with totals
 * rather than additions.
 */
import { MOST_HEARTS } from '../src/core/contest/rules';
import { testApp } from './testApp';

const app = testApp();
let lo: string;

/**
 * Fixed once, so every `at` counts from the same start, whatever the clock was set to before.
 */
const START = Date.now();
const at = (seconds: number) => jest.spyOn(Date, 'now').mockReturnValue(START + seconds * 1000);

afterEach(() => jest.restoreAllMocks());
beforeEach(async () => {
  // The clock must be set before the reset, because the new show starts at the time it reads.
  at(0);
  await app.control('reset');
  lo = await app.tokenOf('lo');
  await app.sealed('/login/login', lo, { udid: 'abcdefg' });
});

const state = () => app.get('/static/state');
/**
 * The song ids of competition 3, in the order in which the results list them.
 */
const places = async () => {
  const { results } = await app.get('/static/5/results');
  return results.filter((row: any) => row.cid === 3).map((row: any) => row.eid);
};
const vote = (entry: number, total: number, round: number) =>
  app.sealed('/vote/set', lo, {
    udid: 'abcdefg',
    votes: [{ entry, vote: total, type: 'v', round }],
    verified: '0701740611',
  });

test('an evening has two rounds, places, a break, and the next competition after it', async () => {
  // Seven songs of 40 seconds and 60 more for voting: the first round closes at second 340.
  const FIRST = 7 * 40 + 60;
  const steps: [from: number, state: object][] = [
    [0, { l: 1, v: 1, r: '1:', o: 301, p: [3, 4], pr: 2 }],
    [6 * 40, { l: 1, v: 1, r: '1:', o: 307 }],
    [7 * 40, { l: 1, v: 1, r: '1:', o: 0, p: [3, 4] }],
    [FIRST, { l: 1, v: 0, r: '1:a', o: 0, p: [4] }],
    [FIRST + 20, { l: 1, v: 1, r: '2:', o: 0 }],
    [FIRST + 130, { l: 1, v: 0, r: '2:a', o: 0, p: [4], pr: 2 }],
    [FIRST + 150, { l: 0, v: 0, r: '2:a', o: 0, c: 3, p: [4], pr: 3 }],
    [FIRST + 160, { l: 0, v: 0, r: '1:b', o: 0, c: 4, p: [4], pr: 3 }],
    [FIRST + 170, { l: 1, v: 1, r: '1:', o: 401, c: 4 }],
  ];
  const { rv } = await state();
  for (const [from, expected] of steps) {
    // One second into each step, so that the change is surely due.
    at(from + 1);
    const { c, n } = await state();
    expect(c).toMatchObject(expected);
    expect(n.ts).toBeGreaterThan(Date.now());
  }
  expect(await places()).toHaveLength(7);
  // The results have changed twice, once for each round's places.
  expect((await state()).rv).toBe(rv + 2);

  const { competitions } = await app.get('/static/5/lineup');
  const deadlines = competitions.slice(2, 4).map(({ se }: any) => [se.r1d, se.r2d].map(Date.parse));
  // Seconds 340 and 470, when the rounds close. Competition 4 starts at 510, so its deadlines are
  // at 850 and 980, the second one even though it has a single round.
  const evening = [FIRST, FIRST + 130];
  expect(deadlines).toEqual(
    [0, FIRST + 170].map((start) => evening.map((end) => START + (start + end) * 1000)),
  );

  // Competition 4 has a single round, and is the last one with songs. So it stays on air for good,
  // and no change is planned (`n`).
  at(24 * 60 * 60);
  expect(await state()).toMatchObject({ c: { v: 1, c: 4, r: '1:', p: [4], pr: 3 } });
  expect((await state()).n).toBeUndefined();
});

test('a competition without votes in the app is on air all the same', async () => {
  const { competitions } = await app.get('/static/5/lineup');
  competitions[3].fo.av = 0;
  await app.control('file', { path: '5/lineup', merge: { competitions } });
  // Second 511 is just after competition 4 begins, and a day later it must still be on air.
  for (const seconds of [7 * 40 + 231, 24 * 60 * 60]) {
    at(seconds);
    expect((await state()).c).toMatchObject({ l: 1, v: 0, c: 4, r: '1:' });
  }
});

test('hearts decide: of equals the earlier song wins, and the second round the places after it', async () => {
  // All songs are over, but the first round is still open until second 340.
  at(7 * 40 + 1);
  await state();
  await vote(305, 1, 1);
  at(7 * 40 + 61);
  expect((await state()).c.r).toBe('1:a');
  expect(await places()).toEqual([305]);
  at(7 * 40 + 90);
  await vote(303, 2, 2);
  at(7 * 40 + 200);
  expect((await state()).c.r).toBe('2:a');
  // 305 keeps its first place from round one, 303 follows with its two hearts, and those without
  // any keep the order of the line-up.
  expect(await places()).toEqual([305, 303, 301, 302, 304, 306, 307]);
});

test('friends tell their votes to friends, when they share them', async () => {
  const ask = async (path: string, body: object) =>
    (await app.sealed(`/friends/${path}`, lo, { udid: 'abcdefg', ...body })).body;
  const everybody = ['vera', 'otto', 'signe', 'tuva'];
  const hearts = (v: number) => [{ e: 301, v, type: 'v', r: 1 }];

  await vote(301, 3, 1);
  const votes = () => ask('votes', { entry: 301, userIds: everybody });
  // Only vera and otto answer for the four ids asked about; the others are left out rather than
  // given an empty list.
  expect(await votes()).toEqual({ vera: hearts(2), otto: hearts(MOST_HEARTS) });
  await app.control('user', { userId: 'vera', contest: { voteVisible: '0' } });
  // Being otto's friend doesn't show tuva's votes to Lo.
  await app.control('user', { userId: 'tuva', friends: ['otto'] });
  expect(await votes()).toEqual({ otto: hearts(MOST_HEARTS) });

  // The next song has begun, and nobody has asked for the contest's state since.
  at(41);
  // Song 302 begins at second 40, so this request must itself bring the show up to date.
  expect(await ask('votes', { entry: 302, userIds: everybody })).toHaveProperty('otto');
});
