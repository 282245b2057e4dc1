/*
 * Runs the login against faked services and compares the store before and after. What the viewer
 * does during the call must outlive the answer, while untouched fields take the answer's values.
 * `begin` holds the answer back, so a test can change the store between the start of the login and
 * its end. Whether the app is ready by then decides if other people's votes and predictions are
 * kept or cleared. The last tests cover the viewer's own hearts and the reading of push topics.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack } from '@/app/testing/waiting';
import { currentUser } from '@/backend/user/currentUser';
import { profileUpdated } from '@/backend/user/userEvents';
import { getStateSuccess, topicsChosen, topicsRegistered } from '@/core/contest/appActions';
import { setAppReady, showLoader } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { onScoreboard, saveFriendsPredictions } from '@/predictions/state/predictionActions';
import { heatState } from '@/predictions/state/testHeat';
import { checkVotes, saveFriendsVotes } from '@/voting/state/voteActions';
import { loginAnswer } from './onLogin';
import { startLogin } from './startLogin';

const { dispatch, getState } = globalStore;

/**
 * Differs from what `begin` signs in with, so the result shows which side has won: "Guld" over
 * "Silver" is the answer's, "Snö" over "Regnbron" the viewer's.
 */
const ANSWER = {
  voteVisible: '1',
  favoriteSong: 'Regnbron',
  collecting: 'Guld',
  pt: 1,
  data: { votes: [{ e: 301, v: 2 }], predictions: {} },
};

/**
 * Begins the login at the app's start. The service answers with `ANSWER` when the test calls the
 * returned function.
 */
function begin() {
  const login = heldBack();
  startFakeServices(async ({ url }) => {
    // Only the login is answered. The other services fail, so nothing they say can change the
    // store that the tests compare.
    if (!url.startsWith('https://login')) return { status: 500 };
    await login.answer;
    return { sealed: ANSWER };
  });
  signIn('lo', { favoriteSong: 'Snö', collecting: 'Silver', birthYear: 1990 });
  dispatch(getStateSuccess({ c: { c: 3, s: 5 } }));
  const isOver = dispatch(startLogin());
  return async () => {
    login.release();
    await isOver;
  };
}

/** Stores another person's hearts, predictions and score, which screens then show. */
function showOthers() {
  dispatch(saveFriendsVotes(301, { vera: [{ e: 301, v: 5 }] }));
  dispatch(saveFriendsPredictions({ vera: { 3: { 1: 301 } } }, 'lo'));
  dispatch(onScoreboard([{ userId: 'vera', position: 1, total: 140 }]));
}

/**
 * Tells whether Vera's hearts and her prediction for competition 3 are still stored, and how many
 * rows the scoreboard has. Right after `showOthers` that is true, true and 1.
 */
const othersShown = () => {
  const { votes, predictions } = getState();
  const { comps, scoreboard } = predictions;
  return ['vera' in votes.users, !!comps.comp3?.vera, Object.keys(scoreboard).length];
};

test('a late login takes nothing back that the viewer has done or sees', async () => {
  const answer = begin();
  // With the app ready and the same viewer signed in, `onLogin` skips `CLEAN_UP` and leaves the
  // loader alone. That is why Vera's data and the loader are still there at the end.
  dispatch(setAppReady(true));
  showOthers();
  // The viewer changes the song, and changes it back. The login's answer may be from the time in
  // between, so its song mustn't replace the viewer's.
  for (const favoriteSong of ['Vår', 'Snö']) dispatch(profileUpdated({ favoriteSong }));
  dispatch(profileUpdated({ voteVisible: false }));
  // `login` noted the topics when it began. They are "17" when the answer comes, so its `pt` of 1
  // is passed over.
  dispatch(topicsChosen('17'));
  dispatch(topicsRegistered('17'));
  dispatch(showLoader());
  await answer();
  // `ANSWER` has no birth year, so 1990 can only come from the record stored before the login.
  expect(currentUser(getState())).toMatchObject({
    voteVisible: false,
    favoriteSong: 'Snö',
    collecting: 'Guld',
    birthYear: 1990,
    accessToken: expect.any(String),
  });
  expect(othersShown()).toEqual([true, true, 1]);
  expect(getState().votes.users.lo).toMatchObject([{ entry: 301, vote: 2 }]);
  expect([getState().app.pushTopics, getState().life.loader]).toEqual(['17', true]);
});

test('a login before the first screen begins with empty lists of others', async () => {
  const answer = begin();
  showOthers();
  await answer();
  expect(othersShown()).toEqual([false, false, 0]);
});

test('a login takes only hearts back of a competition that is on air today', async () => {
  const earlier = heatState(undefined, { competitionNr: 3 });
  startFakeServices(() => ({ sealed: { data: { votes: [] } } }), earlier);
  signIn('lo', { birthYear: 1990 });
  const heart = { entry: 301, vote: 5, type: 'v', round: 1 };
  dispatch(checkVotes('lo', [heart], 3));
  await dispatch(startLogin());
  // The store doesn't know yet which competition is on, so the empty list in the answer doesn't
  // remove the heart. Once competition 3 is on, the same answer does.
  expect(getState().votes.users.lo).toEqual([heart]);
  dispatch(getStateSuccess({ c: { c: 3, s: 5 } }));
  await dispatch(startLogin());
  expect(getState().votes.users.lo).toEqual([]);
});

test.each([
  [5, 5],
  ['0', 0],
  ['', undefined],
  ['all', undefined],
])('a login with the push topics %p has %p', (pt, read) => {
  // Unreadable topics count as missing instead of making the whole answer fail. `onLogin` then
  // falls back to 1, whereas a 0 is a real choice and stays 0.
  expect(v.read(loginAnswer, { pt }).pt).toBe(read);
});
