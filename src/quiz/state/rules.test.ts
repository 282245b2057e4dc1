/*
 * Checks the quiz's pure rules and its reducer against small invented games. In most cases the
 * viewer is 'lo' and the opponent 'vera', so a game's place in a list follows from `p1`,
 * `nextPlayer` and `state` alone. Only the case about late moves needs the global store, because
 * the rule for open games takes the current time from there. The last case runs a chain of actions
 * through the reducer, in which each step relies on the state that the steps before it have left.
 */
import { startFakeServices } from '@/app/testing/fakeServices';
import { updateTS } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { byUsername } from '@/backend/user/people';
import type { QuizGame } from './records';
import { groupGames, hoursLeft, roundRows } from './rules';
import type { ShownGame } from './selectors';
import {
  addNewResults,
  onGetGames,
  onGetResult,
  onInitGame,
  quizReducer,
  updateNewResults,
} from './slice';

const HOUR = 3_600_000;

/**
 * By default an ongoing game in which 'vera' moves next, so for 'lo' it lands in `theirTurn`. Each
 * case overrides only the fields that it is about.
 */
const game = (id: string, fields: Partial<ShownGame> = {}): ShownGame => ({
  id,
  p1: 'lo',
  p2: 'vera',
  state: 1,
  finished: false,
  nextPlayer: 'vera',
  round: 1,
  score: [0, 0],
  ...fields,
});
const ids = (games: QuizGame[]) => games.map(({ id }) => id);

// Minutes round to the nearest hour, and half an hour rounds down: 5:31 gives 6, but 5:30 gives 5.
// The last hour is the exception, as 0:59 gives 0 and not 1.
it.each([
  [24, 1, 24],
  [24, 0, 24],
  [23, 45, 24],
  [5, 31, 6],
  [5, 30, 5],
  [1, 30, 1],
  [0, 59, 0],
  [-3, 0, 0],
])('shows %i:%i that are left as %i hours', (hours, minutes, shown) => {
  jest.useFakeTimers({ now: new Date('2026-02-07T19:00:00Z') });
  // A move is due 24 hours after the last one. With 5:31 left, this is (5 - 24) * 60 + 31 = -1109
  // minutes, so the last move was 18 hours and 29 minutes ago. The row 24:01 puts it a minute
  // ahead of the clock.
  const latestActionTime = Date.now() + ((hours - 24) * 60 + minutes) * 60_000;
  expect(hoursLeft(game('a', { latestActionTime }))).toBe(shown);
  jest.useRealTimers();
});

it('puts sent challenges first, and counts neither declined nor nameless ones', () => {
  const challenge = { state: 0, p1: 'vera', p2: 'lo', nextPlayer: 'lo' };
  const games = [
    game('waiting'),
    game('sent', { state: 0 }),
    game('mine', { nextPlayer: 'lo' }),
    game('declined', { state: -1 }),
    game('nameless', challenge),
    game('incoming', { ...challenge, opponent: { userId: 'vera' } }),
  ];
  const { theirTurn, incoming, declined, isFull } = groupGames(games, 'lo');
  expect([theirTurn, incoming, declined].map(ids)).toEqual([
    ['sent', 'waiting'],
    ['incoming'],
    ['declined'],
  ]);
  // Four games count here: 'waiting', 'sent', 'mine' and 'incoming'. The fifth one reaches the
  // limit.
  expect([isFull, groupGames([...games, game('fifth')], 'lo').isFull]).toEqual([false, true]);
});

it('shows a game that the viewer has begun and left as their turn, and counts it', () => {
  // `p1` is still 'lo', and that alone tells a begun game from an incoming challenge, although
  // both have state 0 and wait for the viewer.
  const left = { state: 0, nextPlayer: 'lo', opponent: { userId: 'vera' } };
  const games = ['a', 'b', 'c', 'd', 'e'].map((id) => game(id, left));
  const { myTurn, incoming, isFull } = groupGames(games, 'lo');
  expect([ids(myTurn), incoming, isFull]).toEqual([['a', 'b', 'c', 'd', 'e'], [], true]);
});

it('counts no game whose next move would come too late, whatever the clock of the phone', () => {
  startFakeServices(() => ({}));
  // The store's time is now three hours behind the phone's. A move that is 26 hours old by the
  // phone is then 23 hours old and still counts, while one of 28 hours is 25 hours old and
  // doesn't.
  globalStore.dispatch(updateTS(Date.now() - 3 * HOUR));
  const sentBefore = (hours: number) => {
    const latestActionTime = Date.now() - hours * HOUR;
    return ['a', 'b', 'c', 'd', 'e'].map((id) => game(id, { state: 0, latestActionTime }));
  };
  expect(groupGames(sentBefore(26), 'lo')).toMatchObject({ isFull: true });
  expect(groupGames(sentBefore(28), 'lo')).toMatchObject({ isFull: false, theirTurn: [] });
});

it("shows the viewer's answers first, and no round that the viewer hasn't played", () => {
  const rounds = {
    1: { answers: { vera: [1, 1, 0], lo: [0, 1] } },
    2: { answers: { vera: [1, 1, 1], lo: [] } },
  };
  const rows = roundRows(game('a', { opponentId: 'vera', result: { score: {}, rounds } }), 'lo');
  expect(rows.map(({ marks }) => marks)).toEqual([
    [
      [0, 1],
      [1, 1, 0],
    ],
  ]);
});

it('sorts friends by the codes of their letters, the nameless first', () => {
  const friends = ['Zeta', 'åsa', null, 'Ärla', 'adam'].map((username) => ({
    userId: '',
    username,
  }));
  // Case doesn't matter, so 'adam' precedes 'Zeta'. The code of ä is 228 and that of å is 229, so
  // 'Ärla' precedes 'åsa', unlike in the Swedish alphabet.
  expect(friends.sort(byUsername).map(({ username }) => username)).toEqual([
    null,
    'adam',
    'Zeta',
    'Ärla',
    'åsa',
  ]);
});

it('keeps a result under a fresh list, holds a game once, and flashes it once', () => {
  const result = { score: { lo: 1 }, rounds: {} };
  const state = [
    onGetGames([game('a'), game('gone')], 'lo'),
    onGetResult(game('a', { result }), 'lo'),
    onGetResult(game('unknown', { result }), 'lo'),
    onGetGames([game('new'), game('a', { round: 2 })], 'lo'),
    onInitGame(game('new'), 'lo'),
    updateNewResults([game('seen')], 'lo'),
    addNewResults([game('seen'), game('unseen')], 'lo'),
  ].reduce(quizReducer, quizReducer(undefined, { type: 'start' }));
  // `toMatchObject` also compares the lengths of arrays, so this fails if 'gone' or 'unknown' is
  // in the list, or 'new' is there twice.
  expect(state.games).toMatchObject({ lo: [{ id: 'new' }, { id: 'a', round: 2, result }] });
  expect(state.newResults.lo.map(({ hasFlashed }) => hasFlashed)).toEqual([true, false]);
});
