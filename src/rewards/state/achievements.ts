import {
  requestAchievementsList,
  requestFriendsAchivements,
  requestUserAchivements,
  submitUnlockAchievement,
} from '@/backend/accounts/profileClient';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { isMinor } from '@/backend/user/isMinor';
import type { UserRecord } from '@/backend/user/userRecord';
import { addTrophy } from '@/core/notices/notices';
import * as v from '@/core/shapes';
import type { Dispatch } from '@/core/store/actions';
import { integer } from '@/core/values/numbers';
import { sendGraphQLPost } from '@/feed/state/sendGraphQLPost';
import {
  getAchievementsListSuccess,
  getUserAchievementsSuccess,
  updateUserAchievements,
} from './trophiesSlice';
import { START_TROPHY, trophiesEarned, type EventDetails } from './trophyRules';
import { findTrophy, trophyTree, withUnlocked, type TrophyCategory } from './trophyTree';
import { treeLeaves, unlockLeaves } from './unlocksInFlight';

// If the catalogue can't be loaded, the stored one stays.

/** Reads the catalogue of trophies, which the banners need. */
export async function getAchievementsListSync(dispatch: Dispatch, user: UserRecord): Promise<void> {
  const categories = await requestAchievementsList(user, trophyTree).catch(() => null);
  if (categories) dispatch(getAchievementsListSuccess(categories));
}

async function keepTree(dispatch: Dispatch, userId: string, answer: Promise<TrophyCategory[]>) {
  const wonMeanwhile = treeLeaves(userId);
  const categories = await answer.catch(() => null);
  if (!categories) return;
  const achievements = withUnlocked(categories, wonMeanwhile());
  dispatch(getUserAchievementsSuccess({ userId }, { achievements }));
}

export const getUserAchievements = () =>
  forViewer((dispatch, _getState, user) =>
    keepTree(dispatch, user.userId, requestUserAchivements(user, trophyTree)),
  );

export const getFriendAchievements = (friend: Pick<UserRecord, 'userId'>) =>
  forViewer((dispatch, _getState, user) =>
    keepTree(dispatch, friend.userId, requestFriendsAchivements(user, friend, trophyTree)),
  );

const accepted = v.object({ code: v.numeric });

/**
 * Wins one trophy. It is marked as won before the first `await`, because the main loop may report
 * the same event again at once. If the service refuses, the mark stays until the catalogue is read
 * again.
 */
const sendUnlock = (code: number, silent = false) =>
  forViewer(async (dispatch, getState, user) => {
    const trophy = findTrophy(getState().trophies.users[user.userId]?.achievements, code);
    if (!trophy || trophy.unlocked || isMinor(user)) return;

    dispatch(updateUserAchievements(user, { code }));
    const settle = unlockLeaves(user.userId, code);
    const answer = await submitUnlockAchievement({ code }, user, accepted).catch(() => null);
    settle(!!answer);
    if (!answer || silent) return;

    const state = getState();
    const post = JSON.stringify({ ...trophy, unlocked: true });
    const { competitionNr } = state.app.state.current;
    void sendGraphQLPost(currentUser(state) ?? user, 'TROPHY', post, competitionNr);
    if (code !== START_TROPHY) dispatch(addTrophy({ tID: code }));
  });

/** Checks whether what the viewer has just done wins a trophy. Don't wait for it. */
export const checkForAchievements = (details: EventDetails = {}, event = 'install') =>
  forViewer(async (dispatch, getState, user) => {
    const earned = trophiesEarned(getState(), user, event, details);
    await Promise.all(earned.map((code) => dispatch(sendUnlock(code))));
  });

/** Wins the trophy of a rank, without a post or a banner. */
export const unlockRewards = (code: number | string) => sendUnlock(integer(code), true);
