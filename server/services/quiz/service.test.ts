/*
 * Tests the quiz mostly through its calls, as a signed-in user would make them, and twice directly
 * on the categories and the rules. `app.control` sets up users, games and the sparse form, and
 * `as` returns the calls of one user. Each test counts on finding the seeded games as they were at
 * the start, so ids such as `q1` and the numbers of open games come from `seed.ts`.
 */
import { testApp } from '../../testApp';
import { categories } from './categories';
import { nextMove, winnerOf } from './rules';
import { gameOf } from './seed';

const app = testApp();

async function as(userId: string) {
  const { accessToken } = await app.control('user', { userId });
  const call = (path: string, payload?: object) =>
    app.sealed(`/quiz/${path}`, accessToken, payload);
  const read = async (path: string, payload?: object) => (await call(path, payload)).body;
  return {
    call,
    read,
    ids: async () => (await read('games')).map(({ id }: { id: string }) => id),
    // Plays the whole first round: it takes the first category on offer and gives the right answer
    // to each question, which the round tells in `c`.
    async opens(id: string) {
      const { c } = await read(`cat/${id}/1`);
      const { q } = await read(`cat/${id}/1`, { c: c[0].i });
      for (const one of q) await call(`ans/${id}/1`, { i: one.i, a: Number(one.c), c: 1, t: 900 });
    },
  };
}

it('has eight categories of questions with four different answers', () => {
  expect(categories).toHaveLength(8);
  for (const { questions } of categories) {
    expect(questions.length).toBeGreaterThanOrEqual(9);
    for (const { answers, right } of questions) {
      // Empty answers are dropped before counting, so four means four different texts that aren't
      // empty. If the right answer were missing, `right` would be 0 and the second value false.
      expect([new Set(answers.filter(Boolean)).size, !!answers[right - 1]]).toEqual([4, true]);
    }
  }
});

it('lets the faster of equals win, then the challenger, and repeats no category', () => {
  // Both have 8 right answers of 12. `gameOf` gives the challenger 3000 ms an answer and the other
  // player 4000, so the sums are 36,000 and 48,000. Adding 12,000 makes them equal, and one more
  // makes `b` the faster.
  const marks = { a: '110'.repeat(4), b: '011'.repeat(4) };
  const game = gameOf({ id: 'x', p1: 'a', p2: 'b', marks, minutesAgo: 0 }, 0);
  expect(nextMove(game)).toBeUndefined();
  expect(new Set(game.rounds.map(({ category }) => category)).size).toBe(4);
  const [first] = game.rounds[0]!.answers.get('a')!.values();
  first!.ms += 12_000;
  expect(winnerOf(game)).toBe('a');
  first!.ms += 1;
  expect(winnerOf(game)).toBe('b');
});

it('tells the seeded games, the latest move first', async () => {
  const lo = await as('lo');
  // `q1` is told as 0 to 0 although Vera has two right answers, because `lo` hasn't begun that
  // round. `q4` is 7 to 7 and goes to `lo`, the challenger, whose answers were faster.
  expect(await lo.read('games')).toMatchObject([
    { id: 'q3', state: 0, nextPlayer: 'tuva' },
    { id: 'q1', state: 0, nextPlayer: 'lo', score: '[0,0]' },
    { id: 'q2', state: 1, nextPlayer: 'lo', round: 3, score: '[4,2]' },
    { id: 'q4', finished: true, nextPlayer: '', winner: 'lo', score: '[7,7]' },
    { id: 'q5', winner: 'vera', score: '[8,5]' },
    { id: 'q6', winner: 'lo', score: '[9,4]' },
  ]);
  expect((await lo.read('result/q1')).result.rounds[1].answers).toEqual({
    vera: [1, 1, 0],
    lo: [],
  });
});

// In `q1`, `lo` is due in round 1, not 2, and round 3 of `q2` begins with `lo`, not `otto`. `q2`
// is still open, which stops a new game with `otto`. `fan1` may be challenged because of the
// finished `q4`, while `fan9` has no earlier game with `lo`.
it.each([
  ['tuva', 'games/q1', 404],
  ['tuva', 'deny/q1', 404],
  ['lo', 'cat/q1/2', 409],
  ['otto', 'cat/q2/3', 409],
  ['lo', 'initfriend/otto', 409],
  ['lo', 'initfriend/fan9', 403],
  ['lo', 'initfriend/lo', 403],
  ['lo', 'initfriend/fan1', 200],
  ['milo', 'initrandom', 403],
])('answers %s at %s with %i', async (userId, path, status) => {
  expect((await (await as(userId)).call(path)).status).toBe(status);
});

it('keeps a child without approval from being challenged', async () => {
  // As friends they pass the test for friendship, which leaves `mayMeet` to refuse the challenge.
  await app.control('user', { userId: 'lo', friends: ['milo'] });
  expect((await (await as('lo')).call('initfriend/milo')).status).toBe(403);
});

it.each([
  ['lo', 'fan9'],
  ['fan9', 'lo'],
])('lets %s challenge %s, one of whom has asked to be friends', async (one, other) => {
  await app.control('user', { userId: 'lo', requests: ['fan9'] });
  expect((await (await as(one)).call(`initfriend/${other}`)).status).toBe(200);
});

it('ends a game whose next move doesn’t come within a day', async () => {
  const lo = await as('lo');
  // This is 1441 minutes, one more than a day.
  const old = { p1: 'lo', minutesAgo: 24 * 60 + 1 };
  const challenges = [1, 2, 3, 4].map((fan) => ({
    ...old,
    id: `x${fan}`,
    p2: `fan${fan}`,
    marks: { lo: '111' },
  }));
  // Vera ended round 1 and so must also begin round 2. She is the one who is late, and `lo` wins.
  // Her answers keep this game in the list, while the four challenges that nobody took up vanish.
  const begun = { ...old, id: 'begun', p2: 'vera', marks: { lo: '111', vera: '000' } };
  await app.control('quiz', { games: [...challenges, begun] });
  expect(await lo.read('games')).toMatchObject([{ id: 'begun', finished: true, winner: 'lo' }]);
  expect((await (await as('vera')).call('cat/begun/2')).status).toBe(409);
  // A lapsed game isn't open, so it doesn't stand in the way of a new one.
  expect((await lo.call('initfriend/vera')).status).toBe(200);
});

it('shows a challenge once it is played, and goes on listing a declined one', async () => {
  const [lo, signe] = [await as('lo'), await as('signe')];
  const { id, state } = await lo.read('initfriend/signe');
  expect([state, await signe.ids()]).toEqual([0, []]);
  await lo.opens(id);
  // Nothing has been declined yet, so this call by the challenger must leave the game as it is.
  await lo.call(`deny/${id}`);
  expect(await signe.read('games')).toMatchObject([{ id, state: 0 }]);
  expect(await signe.read(`deny/${id}`)).toMatchObject([{ id, state: -1 }]);
  expect(await lo.read(`games/${id}`)).toMatchObject({ state: -1 });
  await lo.call(`deny/${id}`);
  expect(await lo.ids()).toContain(id);
  // The same call by the challenger removes the declined game only now that `sparse` is set.
  await app.control('sparse', { with: 'gaps' });
  await lo.call(`deny/${id}`);
  expect(await lo.ids()).not.toContain(id);
});

it('judges an answer itself, and only the first', async () => {
  const lo = await as('lo');
  // Vera has already played this round, so its category is chosen and the questions come at once.
  const [{ i, c }] = (await lo.read('cat/q1/1')).q;
  await lo.call('ans/q1/1', { i, a: null, c: 1, t: 10 });
  // The right answer comes second. It is accepted with 200, but the 0 from the first call stays.
  expect((await lo.call('ans/q1/1', { i, a: Number(c), c: 1, t: 10 })).status).toBe(200);
  expect((await lo.read('cat/q1/1')).q).toMatchObject([{ an: 0, re: 0 }, { an: -1 }, { an: -1 }]);
});

// `q1`, `q2` and `q3` are open, so two more games make five.
it('finds the first free fan, up to five games', async () => {
  const lo = await as('lo');
  expect((await lo.read('initrandom')).opponent).toBe('fan1');
  expect((await lo.read('initrandom')).opponent).toBe('fan2');
  expect((await lo.call('initrandom')).status).toBe(409);
});

it('may name a stranger only after the first round', async () => {
  await app.control('sparse', { with: 'nulls' });
  const lo = await as('lo');
  const game = await lo.read('initrandom');
  // With `sparse` set, the state is 1 until the challenger has played the first round, and 0 from
  // then until the opponent answers.
  expect(game).toMatchObject({ p2: null, opponent: null, state: 1 });
  await lo.opens(game.id);
  expect(await lo.read(`games/${game.id}`)).toMatchObject({ p2: 'fan1', state: 0 });
});

it('takes no marks that break the order of the moves', async () => {
  // `lo` is the challenger and has to move first, but has no marks. So none of Vera's three can be
  // played.
  const games = [{ id: 'x', p1: 'lo', p2: 'vera', marks: { vera: '111' } }];
  expect(await app.control('quiz', { games })).toMatchObject({ type: 'WRONG_CALL' });
  // The six seeded games are still there, because the order is refused before the old games are
  // cleared.
  expect(await (await as('lo')).ids()).toHaveLength(6);
});
