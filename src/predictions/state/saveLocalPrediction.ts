import { errorCheck } from '@/backend/errorCheck';
import { deletePrediction, submitPrediction } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import * as v from '@/core/shapes';
import type { Dispatch, Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { checkForAchievements } from '@/rewards/state/achievements';
import { savePrediction } from './predictionActions';
import type { Pick, Places } from './records';
import { getPredictedCompetition, getUserPrediction } from './selectors';
import { isComplete, picksOf, placesOf } from './slots';
import { trafficOf } from './traffic';

/** How long a viewer may take to fill a place that has become empty, before the service is told. */
const WITHDRAWAL_DELAY = 2000;

const TOLD_REFUSALS = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS'];

const success = v.object({ status: v.literal('success') });

async function isAccepted(dispatch: Dispatch, operation: string, call: Promise<unknown>) {
  try {
    await call;
    return true;
  } catch (failure) {
    if (TOLD_REFUSALS.includes(failureCode(failure))) {
      void dispatch(errorCheck([failure, 'predictionsActions', operation]));
    }
    return false;
  }
}

const withdraw = (cid: number) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const call = deletePrediction({ cid, userId, udid: getState().app.deviceID }, success);
    if (!(await isAccepted(dispatch, 'addTimeout', call))) return;
    // Another login has brought back a prediction that the service has removed.
    const competition = getPredictedCompetition(getState(), cid) ?? {};
    if (isComplete(getUserPrediction(getState(), cid), competition)) {
      dispatch(savePrediction(userId, cid, trafficOf(cid).draft));
    }
  });

const send = (cid: number, prediction: Places, change: number) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const traffic = trafficOf(cid);
    const body = { cid, userId, udid: getState().app.deviceID, prediction };
    if (!(await isAccepted(dispatch, 'saveLocalPrediction', submitPrediction(body, success))))
      return;
    if (traffic.stored < change) {
      dispatch(savePrediction(userId, cid, prediction));
      traffic.stored = change;
      void dispatch(checkForAchievements({ cid }, 'prediction'));
    } else if (traffic.completed === change && traffic.broken < change) {
      // The viewer has changed it to an incomplete one, which no other call will tell the service.
      void traffic.inTurn(() => dispatch(withdraw(cid)));
    }
  });

/**
 * Stores an incomplete prediction at once, and a complete one after the service has accepted it.
 * `becameIncomplete` is true for the change that makes a complete prediction incomplete.
 */
export const saveLocalPrediction = (cid: number, picks: Pick[], becameIncomplete: boolean) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const competition = getPredictedCompetition(getState(), cid);
    if (!competition) return null;
    const prediction = placesOf(picks);
    const traffic = trafficOf(cid);
    const change = (traffic.latest += 1);

    if (isComplete(prediction, competition) && !becameIncomplete) {
      traffic.completed = change;
      traffic.cancelWaiting();
      await traffic.inTurn(() => dispatch(send(cid, prediction, change)));
      return undefined;
    }
    traffic.stored = change;
    traffic.draft = prediction;
    dispatch(savePrediction(userId, cid, prediction));
    if (becameIncomplete) {
      traffic.broken = change;
      traffic.after(WITHDRAWAL_DELAY, () => dispatch(withdraw(cid)));
    }
    return undefined;
  });

/**
 * Puts a song into a place, unless the prediction is closed. The song is removed from its old
 * place, and a song that was in the new place is removed from the prediction.
 */
export const pickSong =
  (cid: number, place: number, entryId: number): Thunk =>
  async (dispatch, getState) => {
    const competition = getPredictedCompetition(getState(), cid);
    if (!competition?.predictionOpen) return;
    const before = picksOf(getUserPrediction(getState(), cid), competition);
    const picks = before.map((pick, index) =>
      index + 1 === place ? entryId : pick !== entryId && pick,
    );
    await dispatch(saveLocalPrediction(cid, picks, before.every(Boolean) && !picks.every(Boolean)));
  };
