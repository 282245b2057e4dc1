/*
 * Runs the quiz's calls on the global store against fake services, to check what the store holds
 * and which requests go out when replies are lost, late, refused or oddly formed. Each handler
 * given to `startFakeServices` plays the service for one test, and fake timers let the pauses
 * between tries pass at once.
 */
import { signIn, startFakeServices, type Answer } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { Failure } from '@/core/values/failures';
import { sendAnswer } from './answerQueue';
import { getRound } from './getRound';
import {
  denyGame,
  getGame,
  getGames,
  getResult,
  initQuizWithRandom,
  whyNoGame,
} from './quizActions';
import { gamesOf, unseenResults } from './selectors';

const move = { id: 'q1', round: 1 };
const game = { ...move, p1: 'lo', state: 1, finished: false, score: '[2,0]' };
const give = (i: number) => globalStore.dispatch(sendAnswer(move, { i, a: 3, c: 1, t: 700 }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it('sends answers in order, again after ever longer pauses, and gives up a refused one', async () => {
  jest.spyOn(Math, 'random').mockReturnValue(0);
  // The first answer takes seven tries, the second is refused with 409, and the third is taken.
  const statuses = [500, 500, 500, 500, 500, 500, 200, 409, 200];
  const start = Date.now();
  const seconds: number[] = [];
  const sent = startFakeServices(() => {
    seconds.push(Math.round((Date.now() - start) / 1000));
    return { status: statuses.shift(), sealed: [] };
  });
  signIn();
  [1, 2, 3].forEach(give);
  await pass(200_000);
  // The pauses are 1, 2, 4, 8 and 16 s, then 30 instead of 32. The other two answers follow in the
  // same second, since an answer that is taken or refused frees the next one.
  expect(seconds).toEqual([0, 1, 3, 7, 15, 31, 61, 61, 61]);
  expect(sent.slice(-3).map(({ body }) => body)).toEqual(
    [1, 2, 3].map((i) => ({ i, a: 3, c: 1, t: 700 })),
  );
});

it("counts an answer on its way as given, and never sends it with another viewer's token", async () => {
  // The service sends `c` as text here, and the round must hold it as a number, or no tapped id
  // would equal it.
  const q = [1, 2].map((i) => ({ i, q: '?', a: { 3: 'Ja' }, c: '3', an: -1 }));
  const sent = startFakeServices(({ method, url }) =>
    method === 'POST' ? new Error('down') : { sealed: url.includes('/cat/') ? { sc: 1, q } : game },
  );
  signIn();
  give(1);
  const held = await globalStore.dispatch(getRound('q1'));
  expect(held?.round.q).toMatchObject([
    { an: 3, re: 1 },
    { an: -1, c: 3 },
  ]);
  signIn('tuva');
  await pass(60_000);
  // A minute leaves time for several more tries, so a single POST shows that none went out after
  // the second sign-in.
  expect(sent.filter(({ method }) => method === 'POST')).toHaveLength(1);
});

it('finds the game whose answer was lost, and starts no second one, even after a failure', async () => {
  const games: object[] = [{ ...game, p2: 'vera' }];
  let isDown = false;
  const sent = startFakeServices(({ url }) => {
    if (isDown) return new Error('down');
    if (url.endsWith('/games')) return { sealed: games };
    if (!url.endsWith('/initrandom')) return { status: 404 };
    games.push({ ...game, id: `q${games.length + 1}`, p2: 'fan1' });
    // The second start makes q3, the third game, and takes the service down, so even the search
    // for the lost game fails.
    isDown = games.length > 2;
    return new Error('The answer is gone.');
  });
  signIn('lo');
  await globalStore.dispatch(getGames());
  const start = () => globalStore.dispatch(initQuizWithRandom());
  expect(await start()).toMatchObject({ id: 'q2', opponent: 'fan1' });

  await expect(start()).rejects.toThrow('Network');
  isDown = false;
  expect(await start()).toMatchObject({ id: 'q3' });
  // Three starts make two calls: the last one finds q3, which no stored list has shown yet.
  expect(sent.filter(({ url }) => url.endsWith('/initrandom'))).toHaveLength(2);
});

it('finds the game that a call has made which Android has repeated', async () => {
  const games: object[] = [];
  startFakeServices(({ url }) => {
    if (url.endsWith('/games')) return { sealed: games };
    games.push({ ...game, p2: 'fan1' });
    // The list was empty before the call, so after this refusal `make` takes q1 for the game that
    // the call has started.
    return { status: 409, body: { type: 'TOO_MANY_GAMES' } };
  });
  signIn('lo');
  expect(await globalStore.dispatch(initQuizWithRandom())).toMatchObject({ id: 'q1' });
});

it('never brings back a declined game with an older list', async () => {
  const { answer: late, release } = heldBack();
  let asked = 0;
  startFakeServices(async ({ url }) => {
    if (!url.endsWith('/games')) return { sealed: [] };
    asked += 1;
    // Only the first list waits. It still holds q1 when it comes, after the decline has outdated
    // it and stored an empty list.
    if (asked === 1) await late;
    return { sealed: [{ ...game, p2: 'fan1' }] };
  });
  signIn('lo');
  const older = globalStore.dispatch(getGames());
  await globalStore.dispatch(denyGame(['q1']));
  release();
  await older;
  expect(gamesOf(globalStore.getState())).toEqual([]);
});

it('leads to no game that was there before, also on a phone that knows none', async () => {
  startFakeServices(({ url }) =>
    url.endsWith('/games') ? { sealed: [{ ...game, p2: 'fan1' }] } : new Error('down'),
  );
  signIn('lo');
  // The list read before the call already has q1, so neither the first try nor the next may return
  // it as a new game, though nothing is stored.
  const start = () => globalStore.dispatch(initQuizWithRandom());
  await expect(start()).rejects.toThrow();
  await expect(start()).rejects.toThrow();
});

const playing = (id: string, p2 = id) => ({ ...game, id, p2 });
const five = ['a', 'b', 'c', 'd', 'e'].map((id) => playing(id));
// All rows have status 400, so the type and the games make the difference. `later` is told before
// the games are read, so five games don't turn it into `full`; GAME_EXISTS needs no game in the
// list.
it.each([
  ['full', five, 'TOO_MANY_GAMES'],
  ['playing', [playing('a', 'vera')], 'BAD_REQUEST'],
  ['playing', [], 'GAME_EXISTS'],
  ['forbidden', [], 'FORBIDDEN'],
  ['refused', [], 'TOO_MANY_GAMES'],
  ['later', five, 'INTERNAL_SERVER_ERROR'],
])('tells a refusal that means "%s"', async (reason, games, type) => {
  startFakeServices(() => ({ sealed: games }));
  signIn('lo');
  const failure = new Failure({ type, status: 400 });
  expect(await globalStore.dispatch(whyNoGame(failure, 'vera'))).toBe(reason);
});

it('has no news of games that ended before this phone knew the viewer', async () => {
  const ended = (id: string, hours: number) => {
    const latestActionTime = new Date(Date.now() - hours * 3_600_000).toISOString();
    return { ...playing(id), finished: true, latestActionTime };
  };
  const running = playing('while away');
  // `old` ended 30 hours ago and is unknown here, so its result counts as seen; `new` is recent
  // enough to be news.
  const games = [running, ended('old', 30), ended('new', 3)];
  startFakeServices(({ url }) => ({ sealed: url.endsWith('/games') ? games : running }));
  signIn('lo');
  const news = () => unseenResults(globalStore.getState()).map(({ id }) => id);
  // A push message may lead to one game before the list of all games is loaded. Even then, the game
  // "old" must be no news.
  await globalStore.dispatch(getGame(running.id));
  await globalStore.dispatch(getGames());
  expect(news()).toEqual(['new']);
  // This game ended even longer ago, but the phone already had it as a running one, so its end is
  // news.
  games[0] = ended('while away', 50);
  await globalStore.dispatch(getGames());
  expect(news()).toEqual(['new', 'while away']);
});

// The readable forms all name one moment. The one without a zone says 20:00 and must give 19:00
// UTC, an hour less.
it.each([
  ['a date', '2027-02-06T19:00:00.000Z'],
  ['milliseconds', 1_801_940_400_000],
  ['milliseconds in a text', '1801940400000'],
  ['seconds', 1_801_940_400],
  ['a date without a zone', '2027-02-06 20:00:00'],
  ['nothing that can be read', 'i lördags'],
])('reads the time of a move from %s', async (form, latestActionTime) => {
  startFakeServices(() => ({ sealed: [{ ...game, latestActionTime }] }));
  signIn('lo');
  await globalStore.dispatch(getGames());
  const [held] = globalStore.getState().quiz.games.lo;
  const isReadable = !form.startsWith('nothing');
  expect(held.latestActionTime).toBe(isReadable ? 1_801_940_400_000 : undefined);
});

it('can begin a game whose result has no rounds yet', async () => {
  const begun = { ...game, state: 0, result: { score: [], rounds: [] } };
  startFakeServices(({ url }) => ({ sealed: url.endsWith('/games') ? [begun] : begun }));
  signIn('lo');
  await globalStore.dispatch(getGames());
  await globalStore.dispatch(getResult('q1'));
  expect(globalStore.getState().quiz.games.lo[0].result).toEqual({ score: {}, rounds: {} });
});

it('keeps an id in its own segment of the path', async () => {
  const sent = startFakeServices(() => ({ status: 404 }));
  signIn();
  // Encoding leaves dots as they are, and a URL resolves such segments away, so `.` and `..` must
  // fail before a request. The third id goes out with its slashes encoded.
  for (const id of ['..', '.', '../deny/q1'])
    await expect(globalStore.dispatch(getGame(id))).rejects.toThrow();
  expect(sent.map(({ url }) => url)).toEqual(['https://quiz.example/games/..%2Fdeny%2Fq1']);
});

it('shows all games beside one without a score, also after a decline that fails', async () => {
  const { score: _, ...challenge } = { ...game, id: 'q2', state: 0 };
  const sent = startFakeServices(({ url }) =>
    url.includes('deny') ? { status: 500 } : { sealed: [game, null, challenge] },
  );
  signIn();
  await globalStore.dispatch(getGames());
  await globalStore.dispatch(denyGame(['a', 'b']));
  expect(globalStore.getState().quiz.games.lo).toMatchObject([
    { id: 'q1', score: [2, 0] },
    { id: 'q2', score: [0, 0] },
  ]);
  // The decline of `a` fails, so `b` is never tried.
  expect(sent.filter(({ url }) => url.includes('deny'))).toHaveLength(1);
});

it('reads the games again when a decline fails, because it outdates a list on its way', async () => {
  const { answer, release } = heldBack<Answer>();
  // The first list is held back, and the second answers the read after the failed decline. The
  // empty first one comes last and must not replace it.
  const lists = [answer, { sealed: [game] }];
  startFakeServices(({ url }) => (url.includes('deny') ? { status: 500 } : lists.shift()!));
  signIn();
  const opening = globalStore.dispatch(getGames());
  await globalStore.dispatch(denyGame(['a']));
  release({ sealed: [] });
  await opening;
  expect(gamesOf(globalStore.getState())).toHaveLength(1);
});

it('takes an empty reply to an answer and to a decline for a yes', async () => {
  const sent = startFakeServices(({ url }) =>
    url.endsWith('/games') ? { sealed: [game] } : { body: '' },
  );
  signIn();
  [1, 2].forEach(give);
  await pass(100);
  await globalStore.dispatch(denyGame(['q2']));
  // An empty reply to a decline brings no list, so `denyGame` asks for the games, which explains
  // the last request.
  expect(sent.map(({ url }) => url.replace(/.*example/, ''))).toEqual([
    '/ans/q1/1',
    '/ans/q1/1',
    '/deny/q2',
    '/games',
  ]);
  expect(globalStore.getState().quiz.games.lo).toHaveLength(1);
});
