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

/** Reads the catalogue of trophies, which the banners need. Rejects if that fails. */
export async function getAchievementsListSync(dispatch: Dispatch, user: UserRecord): Promise<void> {
  dispatch(getAchievementsListSuccess(await requestAchievementsList(user, trophyTree)));
}

/**
 * When each viewer's trophies were last read since the app started. Stored ones don't count: they
 * may be out of date.
 */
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
 * How long the viewer's trophies count as fresh, so that several events in a row need only one
 * reading.
 */
const A_MOMENT = 15_000;

/**
 * Before the app wins a trophy, it needs a fresh list: another device may have won the same trophy.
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
 * By viewer and trophy: when the app last saw that the service's list lacks this trophy, although
 * the viewer has earned it.
 */
const lackedAt = new Map<string, number>();

const hasLacked = (userId: string, code: number) =>
  Math.abs(Date.now() - (lackedAt.get(`${userId} ${code}`) ?? -Infinity)) < LACKING;

interface Unlock {
  code: number;
  /** Without a post or a banner. */
  silent: boolean;
}

/**
 * Tells the service that a trophy is won. If the service accepts that, posts the trophy to the
 * feed, and shows a banner. Rejects if the service neither accepts nor refuses the trophy.
 */
const submitUnlock = ({ code, silent }: Unlock) =>
  forViewer(async (dispatch, getState, user) => {
    const settle = noteUnlock(user.userId, code);
    let isAccepted = false;
    try {
      // If the call succeeds, the service has stored the trophy, whatever the answer says.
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
 * Trophies that the service has neither accepted nor refused. They are sent again, because the
 * viewer may get no second chance to win them: a check-in at an arena, for example, can't be
 * repeated.
 */
const lostUnlocks = createOutbox<Unlock>('unlocks', (unlock) =>
  forViewer(async (dispatch, _, user) => {
    await whenRead(user.userId);
    await dispatch(submitUnlock(unlock));
  }),
);

/**
 * Wins one trophy. It is marked as won before the first `await`, because the main loop may report
 * the same event again at once. If the service refuses, the mark stays until the viewer's trophies
 * are read again.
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

/** Something that the viewer has done, and for which they may get a trophy. */
interface Deed {
  event: string;
  details: EventDetails;
  seasonId?: number;
}

const earn = (codes: number[]) =>
  forViewer((dispatch) => Promise.all(codes.map((code) => dispatch(sendUnlock(code)))));

/**
 * Deeds wait here until the app has the rules for trophies, and a fresh list of the viewer's
 * trophies.
 */
const earlyDeeds = createOutbox<Deed>('deeds', ({ event, details, seasonId }) =>
  forViewer(async (dispatch, getState, user) => {
    // If the rules can't be loaded, the stored ones will do, provided that they include the season
    // in which the viewer did this. Otherwise the outbox tries again later. `orNoAnswer` makes the
    // failure look like a lost connection: after a few of those the outbox pauses.
    await orNoAnswer(readTrophyRules()).catch((failure) => {
      if (!getState().trophies.external.seasonal?.[seasonId ?? '']) throw failure;
    });
    await dispatch(freshenTree);
    const state = getState();
    // `trophiesEarned` goes by the rules of the current season. So drop what the viewer did in an
    // earlier season.
    if (state.app.state.current.seasonId !== seasonId) return;
    // The viewer's record may have changed during the calls above, so read it again.
    const viewer = currentUser(state) ?? user;
    await dispatch(earn(trophiesEarned(state, viewer, event, details)));
  }),
);

/** Goes on with what has waited, perhaps since before a restart. */
export const goOnWithTrophies = (): Thunk<void> => (dispatch) => {
  void dispatch(lostUnlocks.sendWaiting());
  void dispatch(earlyDeeds.sendWaiting());
};

/**
 * Checks whether what the viewer has just done wins a trophy. That may take a call, so no screen
 * should wait for it.
 */
export const checkForAchievements = (details: EventDetails = {}, event = 'install') =>
  forViewer(async (dispatch, getState, user) => {
    if (isMinor(user)) return;
    const { trophies, app } = getState();
    const known = trophies.users[user.userId]?.achievements;
    const codes = trophiesEarned(getState(), user, event, details).filter(
      // If the service's list lacks an earned trophy, the app can't mark it as won. Then each vote
      // would earn it again, and make the app read the list again, on all phones at once. So leave
      // such a trophy out for ten minutes.
      (code) => event !== 'vote' || findTrophy(known, code) || !hasLacked(user.userId, code),
    );
    const haveRules = !!trophies.external.sticky;
    if (haveRules && (!codes.length || isTreeFresh(user.userId))) {
      await dispatch(earn(codes));
      return;
    }
    const deed = { event, details, seasonId: app.state.current.seasonId };
    const waiting = earlyDeeds.waitingIn(getState()).map((one) => JSON.stringify(one));
    // The main loop reports the viewer's votes again and again until they are sent. So the same
    // deed may be waiting already.
    if (!waiting.includes(JSON.stringify(deed))) void dispatch(earlyDeeds.put(deed));
  });

/** Wins the trophy of a rank, without a post or a banner. */
export const unlockRewards = (code: number | string) => sendUnlock(integer(code), true);
