/*
 * Takes the contest from season 5 to season 6 and back, and checks that the store shows only what
 * belongs to the season at hand. `goTo` chooses the season that the faked `state` answer names and
 * loads it, `answerOf` serves the files, and `shown` sums up the store for comparison with `LAST`
 * or `NEW`. Each test starts in season 5 with the two hearts and the prediction from `beforeEach`.
 */
import { signIn, startFakeServices, type Answer } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { userLoggedOut } from '@/backend/user/userEvents';
import { getCompetition } from '@/lineup/state/getCompetition';
import { lineupFile } from '@/lineup/state/testSeason';
import { globalStore } from '@/core/store/globalStore';
import { getUserPredictionsSuccess, savePrediction } from '@/predictions/state/predictionActions';
import {
  sendWaitingPredictions,
  saveLocalPrediction,
} from '@/predictions/state/saveLocalPrediction';
import { getUserPrediction } from '@/predictions/state/selectors';
import { getUserVotesSuccess, registerVote } from '@/voting/state/voteActions';
import { userVotesForEntry } from '@/voting/state/selectors';
import { STATIC_getState } from './staticActions';

const { dispatch, getState } = globalStore;

/**
 * What differs between the files of the two seasons: the results, and the `name` of every artist.
 * The rest comes from `lineupFile`, so both seasons have songs 101 and 102 in competition 1.
 */
const files = {
  5: { results: [{ eid: 101, cid: 1, fp: 1 }], name: 'Ett' },
  6: { results: false, name: 'Nytt' },
};
let named: 5 | 6;
/** Answers that are held back, by path. */
let held: Record<string, Promise<unknown>>;

async function answerOf(url: string): Promise<Answer> {
  const path = url.split('.example/')[1];
  // A path without an entry goes on at once. A pending promise delays the answer, and a rejected
  // one makes the request fail.
  await held[path];
  if (path === 'state') return { body: { c: { s: named, c: 1, p: [1] }, lv: 10, rv: 3 } };
  const season = path.startsWith('5/') ? 5 : 6;
  // A season's files have paths such as `6/combined`. Other paths, such as `set`, just get a
  // success.
  if (!/^\d\//.test(path)) return { sealed: { status: 'success' } };
  const { contestants } = lineupFile();
  const { results, name } = files[season];
  const lineup = lineupFile({
    seasonId: season,
    contestants: contestants.map((one) => ({ ...one, ar: name })),
  });
  return { body: { lineup, current: { seasonId: season, version: 3, results } } };
}

async function goTo(season: 5 | 6) {
  named = season;
  await dispatch(STATIC_getState());
}

/** What the store has about competition 1, and about Lo's hearts and prediction. */
const shown = () => ({
  artist: getCompetition(getState().lineup, getState().app.state, 1).entries?.[0].contestant
    ?.artist_name,
  results: getState().results.results.length,
  hearts: userVotesForEntry('lo', getState().votes.users, 101)[1],
  waiting: getState().votes.voteQueue.lo?.length ?? 0,
  pick: getUserPrediction(getState(), 1)[1],
});
/**
 * Two hearts for the same song make one entry in the queue, so `waiting` is 1 while `hearts` is 2.
 */
const LAST = { artist: 'Ett', results: 1, hearts: 2, waiting: 1, pick: 101 };
const NEW = { artist: 'Nytt', results: 0, hearts: 0, waiting: 0, pick: undefined };

beforeEach(async () => {
  jest.useFakeTimers();
  held = {};
  startFakeServices(({ url }) => answerOf(url));
  signIn();
  await goTo(5);
  for (let heart = 0; heart < 2; heart++) dispatch(registerVote(101, 'lo', 1, 1, 'v'));
  dispatch(savePrediction('lo', 1, { 1: 101, 2: 102, 3: false }));
});
// Signs out and lets a minute pass while the clock is still fake, so that work under way can end
// before the next test.
afterEach(async () => {
  dispatch(userLoggedOut());
  await pass(60_000);
  jest.useRealTimers();
});

test('nothing of a season is left in the next one, and all is back if the contest goes back', async () => {
  expect(shown()).toEqual(LAST);
  await goTo(6);
  expect(shown()).toEqual(NEW);
  await goTo(5);
  expect(shown()).toEqual(LAST);
});

test('what a login has told during a wrong season is gone when that season really begins', async () => {
  await goTo(6);
  // These answers arrive while season 6 is shown, but carry the hearts and the pick of season 5.
  dispatch(getUserVotesSuccess('lo', [{ e: 101, v: 2 }]));
  dispatch(getUserPredictionsSuccess('lo', { 1: { 1: 101 } }));
  await goTo(5);
  expect(shown()).toEqual(LAST);
  // Moves the date on by 60 days without running any timers. The same season 6 must now come up
  // empty.
  jest.setSystemTime(Date.now() + 60 * 24 * 60 * 60_000);
  await goTo(6);
  expect(shown()).toEqual(NEW);
});

test('a file that comes when the contest has gone back is not used', async () => {
  let arrive = () => {};
  held['6/combined'] = new Promise<void>((resolve) => (arrive = resolve));
  const late = goTo(6);
  await pass(10);
  // The new season already counts, so the old hearts, results and pick are gone, but its artists
  // are still on their way.
  expect(shown()).toEqual({ ...NEW, artist: undefined });
  await goTo(5);
  arrive();
  await late;
  expect(shown()).toEqual(LAST);
});

test('a prediction that still waits belongs to its own season', async () => {
  held['set'] = Promise.reject(new TypeError('gone'));
  // Nobody awaits this promise until `set` is requested. Without a handler, Node would report an
  // unhandled rejection.
  held['set'].catch(() => {});
  void dispatch(saveLocalPrediction(1, [101, 102, 103]));
  await pass(10);
  await goTo(6);
  expect(shown()).toEqual(NEW);
  // The service would now accept the prediction, so it is the season alone that must keep it from
  // being sent in the next two minutes.
  held = {};
  const sent = jest.mocked(fetch).mock.calls.length;
  await pass(120_000);
  expect(jest.mocked(fetch).mock.calls).toHaveLength(sent);
  await goTo(5);
  // Back in season 5, the waiting prediction is sent. Its 103 in third place tells it from the one
  // in `beforeEach`, which has false there.
  void dispatch(sendWaitingPredictions());
  await pass(60_000);
  expect(getUserPrediction(getState(), 1)).toMatchObject({ 1: 101, 2: 102, 3: 103 });
  expect(getState().unfinished.waiting.lo?.predictions).toEqual([]);
});
