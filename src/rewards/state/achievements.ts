import {
  requestAchievementsList,
  requestFriendsAchivements,
  requestUserAchivements,
  submitUnlockAchievement,
} from '@/backend/accounts/profileClient';
import { orNoAnswer } from '@/backend/http/send';
import { createOutbox } from '@/backend/unfinished/createOutbox';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { isMinor } from '@/backend/user/isMinor';
import type { UserRecord } from '@/backend/user/userRecord';
import { addTrophy } from '@/core/notices/notices';
import type { Dispatch, Thunk } from '@/core/store/actions';
import { Failure, meaningOf } from '@/core/values/failures';
import { integer } from '@/core/values/numbers';
import { succeeds } from '@/core/values/succeeds';
import { createListeners } from '@/device/createListeners';
import { sendGraphQLPost } from '@/feed/state/sendGraphQLPost';
import { readTrophyRules } from './trophyFiles';
import {
  getAchievementsListSuccess,
  getUserAchievementsSuccess,
  updateUserAchievements,
} from './trophiesSlice';
import { START_TROPHY, trophiesEarned, type EventDetails } from './trophyRules';
import { findTrophy, trophyTree, withUnlocked, type TrophyCategory } from './trophyTree';
import { watchUnlocks, noteUnlock } from './unlocksInFlight';

// If the catalogue can't be loaded, the stored one stays.

/** Reads the catalogue of trophies, which the banners need. */
export async function getAchievementsListSync(dispatch: Dispatch, user: UserRecord): Promise<void> {
  dispatch(getAchievementsListSuccess(await requestAchievementsList(user, trophyTree)));
}

/** When each viewer's trophies were last read in this run. The stored ones may lack new trophies. */
const readAt = new Map<string, number>();
const onRead = createListeners<void>();

const whenRead = (userId: string) =>
  new Promise<void>((resolve) => {
    if (readAt.has(userId)) return resolve();
    const stop = onRead.add(() => {
      if (!readAt.has(userId)) return;
      stop();
      resolve();
    });
  });

async function keepTree(dispatch: Dispatch, userId: string, answer: Promise<TrophyCategory[]>) {
  const wonMeanwhile = watchUnlocks(userId);
  const categories = await answer;
  const waiting = dispatch((_, getState) => lostUnlocks.waitingIn(getState(), userId));
  const achievements = withUnlocked(categories, [
    ...wonMeanwhile(),
    ...waiting.map(({ code }) => code),
  ]);
  dispatch(getUserAchievementsSuccess({ userId }, { achievements }));
  readAt.set(userId, Date.now());
  onRead.tell();
}

/** Reads the viewer's trophies. Rejects if that fails, so that the caller can try again. */
export const insistOnAchievements = () =>
  forViewer((dispatch, _getState, user) =>
    keepTree(dispatch, user.userId, requestUserAchivements(user, trophyTree)),
  );

export const getUserAchievements = () =>
  forViewer((dispatch) => succeeds(dispatch(insistOnAchievements())));

export const getFriendAchievements = (friend: Pick<UserRecord, 'userId'>) =>
  forViewer((dispatch, _getState, user) =>
    succeeds(
      keepTree(dispatch, friend.userId, requestFriendsAchivements(user, friend, trophyTree)),
    ),
  );

/**
 * How long the viewer's trophies count as fresh after they were read. Several deeds in a row then
 * need only one reading.
 */
const A_MOMENT = 15_000;

/**
 * Whether the viewer's trophies were read a moment ago. Two devices may notice the same deed, such
 * as the fifth friend, and must not both win its trophy.
 */
const isTreeFresh = (userId: string) =>
  Math.abs(Date.now() - (readAt.get(userId) ?? -Infinity)) < A_MOMENT;

const freshenTree = forViewer(async (dispatch, _getState, { userId }) => {
  await whenRead(userId);
  if (!isTreeFresh(userId)) await dispatch(getUserAchievements());
  if (!isTreeFresh(userId)) throw new Failure();
});

const LACKING = 10 * 60_000;

/**
 * When a fresh list of the viewer's trophies has lacked one that the rules name, by viewer and
 * code.
 */
const lackedAt = new Map<string, number>();

const hasLacked = (userId: string, code: number) =>
  Math.abs(Date.now() - (lackedAt.get(`${userId} ${code}`) ?? -Infinity)) < LACKING;

interface Unlock {
  code: number;
  /** Without a post or a banner. */
  silent: boolean;
}

/** Has a trophy stored as won, and tells about it. Rejects if the service gave no answer. */
const submitUnlock = ({ code, silent }: Unlock) =>
  forViewer(async (dispatch, getState, user) => {
    const settle = noteUnlock(user.userId, code);
    let isAccepted = false;
    try {
      // Whatever the answer says, the service has stored the trophy.
      await submitUnlockAchievement({ code }, user);
      isAccepted = true;
    } catch (failure) {
      if (meaningOf(failure) !== 'no') throw failure;
    } finally {
      settle(isAccepted);
    }
    if (!isAccepted || silent) return;

    const state = getState();
    const trophy = findTrophy(state.trophies.users[user.userId]?.achievements, code);
    const post = JSON.stringify({ ...trophy, unlocked: true });
    const { competitionNr } = state.app.state.current;
    void sendGraphQLPost(currentUser(state) ?? user, 'TROPHY', post, competitionNr);
    if (code !== START_TROPHY) dispatch(addTrophy({ tID: code }));
  });

/**
 * Trophies whose call got no answer, to be sent again: a check-in in a full arena may never come
 * again.
 */
const lostUnlocks = createOutbox<Unlock>('unlocks', (unlock) =>
  forViewer(async (dispatch, _, user) => {
    await whenRead(user.userId);
    await dispatch(submitUnlock(unlock));
  }),
);

/**
 * Wins one trophy. It is marked as won before the first `await`, because the main loop may report
 * the same event again at once. If the service refuses, the mark stays until the catalogue is read
 * again.
 */
const sendUnlock = (code: number, silent = false) =>
  forViewer(async (dispatch, getState, user) => {
    const trophy = findTrophy(getState().trophies.users[user.userId]?.achievements, code);
    if (!trophy && isTreeFresh(user.userId)) lackedAt.set(`${user.userId} ${code}`, Date.now());
    if (!trophy || trophy.unlocked || isMinor(user)) return;

    dispatch(updateUserAchievements(user, { code }));
    const unlock = { code, silent };
    await dispatch(submitUnlock(unlock)).catch(() => void dispatch(lostUnlocks.put(unlock)));
  });

/** Something that the viewer has done. */
interface Deed {
  event: string;
  details: EventDetails;
  seasonId?: number;
}

const earn = (codes: number[]) =>
  forViewer((dispatch) => Promise.all(codes.map((code) => dispatch(sendUnlock(code)))));

/**
 * Deeds that may win a trophy, but came before the viewer's trophies and their rules were loaded.
 * They are judged afterwards. If the rules can't be loaded, that counts as no answer: after a few
 * of those the outbox rests, so that not every deed asks for them in vain. Stored rules will do if
 * they know the season.
 */
const earlyDeeds = createOutbox<Deed>('deeds', ({ event, details, seasonId }) =>
  forViewer(async (dispatch, getState, user) => {
    await orNoAnswer(readTrophyRules()).catch((failure) => {
      if (!getState().trophies.external.seasonal?.[seasonId ?? '']) throw failure;
    });
    await dispatch(freshenTree);
    const state = getState();
    // Each season has its own trophies.
    if (state.app.state.current.seasonId !== seasonId) return;
    // The record may have changed while this waited.
    const viewer = currentUser(state) ?? user;
    await dispatch(earn(trophiesEarned(state, viewer, event, details)));
  }),
);

/** Goes on with what waited when the app was closed. */
export const goOnWithTrophies = (): Thunk<void> => (dispatch) => {
  void dispatch(lostUnlocks.sendWaiting());
  void dispatch(earlyDeeds.sendWaiting());
};

/** Checks whether what the viewer has just done wins a trophy. Don't wait for it. */
export const checkForAchievements = (details: EventDetails = {}, event = 'install') =>
  forViewer(async (dispatch, getState, user) => {
    if (isMinor(user)) return;
    const { trophies, app } = getState();
    const known = trophies.users[user.userId]?.achievements;
    const codes = trophiesEarned(getState(), user, event, details).filter(
      // Everybody votes at the same time, so a vote must not ask again and again for a trophy that
      // the viewer's list lacks.
      (code) => event !== 'vote' || findTrophy(known, code) || !hasLacked(user.userId, code),
    );
    const haveRules = !!trophies.external.sticky;
    if (haveRules && (!codes.length || isTreeFresh(user.userId))) {
      await dispatch(earn(codes));
      return;
    }
    const deed = { event, details, seasonId: app.state.current.seasonId };
    const waiting = earlyDeeds.waitingIn(getState()).map((one) => JSON.stringify(one));
    // The main loop reports the same votes until they are sent.
    if (!waiting.includes(JSON.stringify(deed))) void dispatch(earlyDeeds.put(deed));
  });

/** Wins the trophy of a rank, without a post or a banner. */
export const unlockRewards = (code: number | string) => sendUnlock(integer(code), true);
