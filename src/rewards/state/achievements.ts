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
import { meaningOf } from '@/core/values/failures';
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

/** What the service has accepted since the app started, the oldest first. */
const accepted: { userId: string; code: number }[] = [];

async function keepTree(dispatch: Dispatch, userId: string, answer: Promise<TrophyCategory[]>) {
  const before = accepted.length;
  const categories = await answer;
  const sending = dispatch((_, getState) => unlocks.waitingIn(getState(), userId));
  const sent = accepted.slice(before).filter((one) => one.userId === userId);
  // The answer may still show these trophies as locked. The app would then win them again, and post
  // them a second time.
  const codes = [...sending, ...sent].map(({ code }) => code);
  const achievements = withUnlocked(categories, codes);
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

const isTreeFresh = (userId: string) =>
  Math.abs(Date.now() - (readAt.get(userId) ?? -Infinity)) < A_MOMENT;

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
 * Won trophies, until the service accepts or refuses them. An accepted one is posted to the feed,
 * and shown in a banner.
 */
const unlocks = createOutbox<Unlock>('unlocks', ({ code, silent }) =>
  forViewer(async (dispatch, getState, user) => {
    // The post needs the trophy's record. After a restart, the device has only that of the viewer
    // who used it last.
    await whenRead(user.userId);
    // Whoever is signed in gets the trophy. If that is now another viewer, `getState` throws.
    const viewer = currentUser(getState()) ?? user;
    try {
      // If the call succeeds, the service has stored the trophy, whatever the answer says.
      await submitUnlockAchievement({ code }, viewer);
    } catch (failure) {
      if (meaningOf(failure) === 'no') return;
      throw failure;
    }
    accepted.push({ userId: user.userId, code });
    if (silent) return;

    const state = getState();
    const trophy = findTrophy(state.trophies.users[user.userId]?.achievements, code);
    const post = JSON.stringify({ ...trophy, unlocked: true });
    const { competitionNr } = state.app.state.current;
    void sendGraphQLPost(currentUser(state) ?? user, 'TROPHY', post, competitionNr);
    if (code !== START_TROPHY) dispatch(addTrophy({ tID: code }));
  }),
);

/**
 * Wins a trophy, and marks it at once. If the service refuses it, the mark stays until the viewer's
 * trophies are read again.
 */
const win = (unlock: Unlock) =>
  forViewer(async (dispatch, getState, user) => {
    const trophy = findTrophy(getState().trophies.users[user.userId]?.achievements, unlock.code);
    if (!trophy || trophy.unlocked || isMinor(user)) return;
    dispatch(updateUserAchievements(user, unlock));
    await dispatch(unlocks.put(unlock));
  });

/** Something that the viewer has done, and for which they may get a trophy. */
interface Deed {
  event: string;
  details: EventDetails;
  seasonId?: number;
}

/**
 * Wins what a deed has earned by the newest rules, and by a fresh list of the viewer's trophies:
 * another device may have won the same trophy.
 */
const judge = ({ event, details, seasonId }: Deed) =>
  forViewer(async (dispatch, getState, user) => {
    // If the rules can't be loaded, the stored ones will do, provided that they include the season
    // in which the viewer did this. `orNoAnswer` makes each failure look like a lost connection, or
    // the viewer would be told that something isn't saved.
    await orNoAnswer(readTrophyRules()).catch((failure) => {
      if (!getState().trophies.external.seasonal?.[seasonId ?? '']) throw failure;
    });
    await whenRead(user.userId);
    if (!isTreeFresh(user.userId)) await orNoAnswer(dispatch(insistOnAchievements()));
    const state = getState();
    // `trophiesEarned` goes by the rules of the current season. So drop what the viewer did in an
    // earlier season.
    if (state.app.state.current.seasonId !== seasonId) return;
    // The viewer's record may have changed during the calls above, so read it again.
    const viewer = currentUser(state) ?? user;
    const known = state.trophies.users[user.userId]?.achievements;
    for (const code of trophiesEarned(state, viewer, event, details)) {
      if (findTrophy(known, code)) void dispatch(win({ code, silent: false }));
      else lackedAt.set(`${user.userId} ${code}`, Date.now());
    }
  });

/**
 * Deeds that may win a trophy. All of a season need the same files, so while those can't be read,
 * one deed asks for all.
 */
const deeds = createOutbox('deeds', judge, (deed, earlier) => deed.seasonId === earlier.seasonId);

/** Goes on with what has waited, perhaps since before a restart. */
export const goOnWithTrophies = (): Thunk<void> => (dispatch) => {
  void dispatch(unlocks.sendWaiting());
  void dispatch(deeds.sendWaiting());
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
    // If all phones read their trophies whenever the contest's results come out, the service would
    // be flooded.
    if (trophies.external.sticky && !codes.length) return;
    const deed = { event, details, seasonId: app.state.current.seasonId };
    const waiting = deeds.waitingIn(getState()).map((one) => JSON.stringify(one));
    // The main loop reports the viewer's votes again and again until they are sent. So the same
    // deed may be waiting already.
    if (!waiting.includes(JSON.stringify(deed))) void dispatch(deeds.put(deed));
  });

/** Wins the trophy of a rank, without a post or a banner. */
export const unlockRewards = (code: number | string) => win({ code: integer(code), silent: true });
