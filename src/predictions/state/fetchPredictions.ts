import { tellOnce } from '@/backend/errorCheck';
import {
  requestFriendsPredictions,
  requestLocationScoreboard,
  requestPredictionScoreboard,
  requestUserHistory,
  requestUserPrediction,
} from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import { setTimer } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import {
  getUserHistorySuccess,
  getUserPredictionsSuccess,
  onLocationScoreboard,
  onScoreboard,
  removeFriendsPredictions,
  saveFriendsPredictions,
} from './predictionActions';
import {
  friendPredictions,
  scoreboard,
  userPredictions,
  type LocationType,
  type UserPredictions,
} from './records';
import { isScored, scoredUpTo } from './cardCompetitions';
import { acceptedFriendIds, getRegisteredPrediction, isOpen } from './selectors';

const AREA = 'predictionsActions';

/**
 * When a new season begins, the service may still send last season's predictions, for competitions
 * with the same ids. Such a prediction has a result, although the new competition is still open.
 */
function withoutLastSeason(state: RootState, told: UserPredictions): UserPredictions {
  const isOld = (cid: number) => {
    const prediction = told[cid];
    return prediction && prediction.result?.length && isOpen(state, cid) && !isScored(state, cid);
  };
  const old = Object.keys(told).map(Number).filter(isOld);
  return { ...told, ...Object.fromEntries(old.map((cid) => [cid, false])) };
}

/**
 * Call it before you ask the service for the viewer's predictions. Pass the answer to the returned
 * function: it leaves out the predictions that have changed on the device meanwhile, and those of
 * last season.
 */
export function watchPredictions(): (answer: UserPredictions) => UserPredictions {
  const before = globalStore.getState();
  return (answer) => {
    const now = globalStore.getState();
    const isOld = (cid: number) =>
      getRegisteredPrediction(before, cid) !== getRegisteredPrediction(now, cid);
    const old = Object.keys(answer).map(Number).filter(isOld);
    const unchanged = { ...answer, ...Object.fromEntries(old.map((cid) => [cid, false])) };
    return withoutLastSeason(now, unchanged);
  };
}

export const getUserPrediction = () =>
  forViewer(async (dispatch, _, { userId }) => {
    const unchanged = watchPredictions();
    try {
      const predictions = unchanged(await requestUserPrediction(userPredictions));
      dispatch(getUserPredictionsSuccess(userId, predictions));
    } catch (failure) {
      await dispatch(tellOnce([failure, AREA, 'getUserPrediction']));
    }
  });

export const getUserHistory = () =>
  forViewer(async (dispatch, _, { userId }) => {
    try {
      dispatch(getUserHistorySuccess(userId, await requestUserHistory(v.unknown())));
    } catch (failure) {
      await dispatch(tellOnce([failure, AREA, 'getUserHistory']));
    }
  });

/** A friend whose predictions can't be read counts as one who hasn't predicted. */
const byFriend = v.nullish(v.tableOf(friendPredictions));

/**
 * Who the viewer's friends were when their predictions were last read, and which competition was
 * then the latest with scored predictions.
 */
let answeredFor: { friends: string[]; scored: number } = { friends: [], scored: 0 };

/**
 * Reads the friends' predictions, at most once a minute. After new results or with a new friend,
 * reads them at once: on a new device, the list of friends may come after the first call.
 */
export const getFriendsPredictions = () =>
  forViewer(async (dispatch, getState, { userId, friends }) => {
    const { life, app } = getState();
    const accepted = acceptedFriendIds(getState());
    const scored = scoredUpTo(getState());
    const isNews =
      scored !== answeredFor.scored || accepted.some((id) => !answeredFor.friends.includes(id));
    if (!isNews && Date.now() < life.timers.friendPredictions) return;
    const userIds = Object.keys(friends ?? {});
    try {
      const told = await requestFriendsPredictions(
        { userId, userIds, udid: app.deviceID },
        byFriend,
      );
      dispatch(setTimer({ timer: 'friendPredictions' }));
      answeredFor = { friends: accepted, scored };
      if (!told) return;
      dispatch(removeFriendsPredictions(userIds.filter((id) => !(id in told))));
      const current = Object.entries(told).map(([id, all]) => [
        id,
        withoutLastSeason(getState(), all),
      ]);
      dispatch(saveFriendsPredictions(Object.fromEntries(current), userId));
    } catch {
      // Keep what is stored. The open screen asks again by itself (`useReconnections`).
    }
  });

export const getPredictionScoreboard = (): Thunk => async (dispatch) => {
  dispatch(onScoreboard(await requestPredictionScoreboard(scoreboard).catch(() => [])));
};

/** Reads the highscore list of the viewer's county or municipality, if it is known. */
export const getLocationScoreboard = (type: LocationType) =>
  forViewer(async (dispatch, _, user) => {
    const id = user[type];
    if (!id) return;
    const board = await requestLocationScoreboard(type, id, scoreboard).catch(() => []);
    dispatch(onLocationScoreboard(type, id, board));
  });
