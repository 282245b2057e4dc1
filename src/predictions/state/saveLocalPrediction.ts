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

/** So long a viewer has to fill the place that a move has emptied, before the service is told. */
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
    // A login meanwhile has brought back what the service now no longer holds.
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
      // The viewer has gone on to an incomplete one, and no other call will tell the service.
      void traffic.inTurn(() => dispatch(withdraw(cid)));
    }
  });

/**
 * Stores an incomplete prediction at once, and a complete one when the service has taken it.
 * `becameIncomplete` tells of the one change that breaks a complete prediction.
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
 * Puts a song into a place of the prediction as it is now, unless predictions have closed. The song
 * leaves the place that it had, and the one that it replaces leaves the prediction.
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
