import { errorCheckFor, type FailureReport } from '@/backend/errorCheck';
import { requestUserPrediction } from '@/backend/http/requests';
import { createOutbox } from '@/backend/unfinished/createOutbox';
import { forViewer } from '@/backend/user/forViewer';
import { delayAtMost } from '@/core/life/delayAtMost';
import { screensBelow } from '@/core/life/screenNow';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { Failure, failureCode, meaningOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { checkForAchievements } from '@/rewards/state/achievements';
import { olderCallsOver, submit, wasJustSent } from './callsOut';
import { changeOnItsWay, isOfSeason, type PredictionChange } from './changes';
import { getUserPredictionsSuccess, savePrediction } from './predictionActions';
import { userPredictions, type Pick, type Places, type UserPredictions } from './records';
import {
  closesIn,
  getDraft,
  getPredictedCompetition,
  getRegisteredPrediction,
  getUserPrediction,
  isOpen,
} from './selectors';
import { CHANGES } from './slice';
import { isComplete, picksOf, placesOf, type Field } from './slots';

const TOLD_REFUSALS = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS'];

const areSame = (one: Places, other: Places, field: Field) =>
  picksOf(one, field).join() === picksOf(other, field).join();

const isNewest = (change: PredictionChange) =>
  changeOnItsWay(globalStore.getState(), change.cid) === change;

/**
 * Reads what the service has after it has refused a change. An earlier try of this change, or of the
 * one before, may have got through although its answer was lost.
 */
const settle = (change: PredictionChange) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { cid, places, draft } = change;
    const told = await requestUserPrediction(userPredictions).catch((failure) => {
      if (meaningOf(failure) !== 'no') throw failure;
      return {} as UserPredictions;
    });
    const registered = told[cid];
    if (registered) dispatch(getUserPredictionsSuccess(userId, { [cid]: registered }));
    const competition = getPredictedCompetition(getState(), cid) ?? {};
    const isTaken = registered && areSame(registered, places, competition);
    // The viewer may have made another choice meanwhile, which must stay.
    const isLast = isNewest(change) && !getDraft(getState(), cid);
    if (draft && !isTaken && isLast) dispatch(savePrediction(userId, cid, draft));
  });

const DAY = 24 * 60 * 60_000;

/**
 * If the state file names another season, that may be a mistake. So a change waits up to a day
 * until its season is back: the outbox sends it again after this failure.
 */
function holdForSeason(change: PredictionChange) {
  if (isOfSeason(globalStore.getState(), change)) return;
  if (Date.now() - change.at < DAY) throw new Failure({ meaning: 'later' });
}

const A_MINUTE = 60_000;

/**
 * If a change has waited for so long, the viewer may have chosen on another device since. A lost
 * call alone takes 30 seconds.
 */
const A_WHILE = 40_000;

/**
 * How long to ask again after a failure. Right after a lost connection a call often fails, and the
 * next one doesn't.
 */
const STUMBLE = 5000;
const askedSince = new WeakMap<PredictionChange, number>();

/**
 * The prediction that the service has, or nothing if it can't tell. Rejects if it is worth asking
 * again.
 */
async function registeredBefore(change: PredictionChange) {
  const since = askedSince.get(change) ?? Date.now();
  askedSince.set(change, since);
  try {
    const answer = requestUserPrediction(userPredictions).then((all) => all[change.cid]);
    const isLate = closesIn(globalStore.getState(), change.cid) < A_MINUTE;
    return await (isLate ? Promise.race([answer, wait(STUMBLE).then(() => undefined)]) : answer);
  } catch (failure) {
    if (meaningOf(failure) !== 'no' && Date.now() - since < STUMBLE) throw failure;
    return undefined;
  }
}

/**
 * Whether another device has registered a prediction since this change. Then that prediction
 * counts, and is shown here. If the service can't tell, the change counts: it must be there before
 * the competition closes.
 */
const isOvertaken = (change: PredictionChange) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { cid, at, places, known } = change;
    const competition = getPredictedCompetition(getState(), cid);
    if (!known || !competition || Math.abs(Date.now() - at) < A_WHILE) return false;
    const registered = await registeredBefore(change);
    if (!registered) return false;
    if ([places, ...known].some((one) => areSame(one, registered, competition))) return false;
    dispatch(getUserPredictionsSuccess(userId, { [cid]: registered }));
    return true;
  });

const sendChange = (change: PredictionChange) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { cid, places } = change;
    holdForSeason(change);
    await olderCallsOver(userId, change);
    // A newer change replaces this one completely.
    if (!isNewest(change) || (await dispatch(isOvertaken(change)))) return;
    const competition = getPredictedCompetition(getState(), cid);
    // Earlier versions of the app have also put unfinished predictions into this outbox.
    if (competition && !isComplete(places, competition))
      return void dispatch(savePrediction(userId, cid, places));
    try {
      await dispatch(submit(change));
    } catch (failure) {
      holdForSeason(change);
      if (!isNewest(change)) return;
      const isTold = TOLD_REFUSALS.includes(failureCode(failure));
      // Try again only while the competition is open. After that, what the service has counts.
      if (!isTold && meaningOf(failure) !== 'no' && isOpen(getState(), cid)) throw failure;
      await dispatch(settle(change));
      const report: FailureReport = [failure, 'predictionsActions', 'saveLocalPrediction'];
      if (isTold) void dispatch(errorCheckFor(screensBelow('/prediction'), report));
      return;
    }
    holdForSeason(change);
    dispatch(savePrediction(userId, cid, places));
    void dispatch(checkForAchievements({ cid }, 'prediction'));
  });

const changes = createOutbox<PredictionChange>(
  CHANGES,
  sendChange,
  (change, earlier) => change.cid === earlier.cid && change.season === earlier.season,
);

/**
 * How many milliseconds a new choice waits while an older one has no answer yet. Sent at once, the
 * new choice might arrive first, and the older one would count. If no end is planned, the wait is
 * short, because the end may come at any moment.
 */
function patience(state: RootState, cid: number): number {
  const left = closesIn(state, cid);
  return left === Infinity ? 1500 : Math.min(8000, Math.max(1000, left / 4));
}

/**
 * Whether a change must be sent now, although the outbox may wait half a minute for the answer to
 * an older one.
 */
function isUrgent(state: RootState, change: PredictionChange): boolean {
  if (wasJustSent(change) || !isNewest(change) || !isOpen(state, change.cid)) return false;
  const isNew = Math.abs(Date.now() - change.at) < A_MINUTE;
  return isNew || !state.life.runLife || closesIn(state, change.cid) < A_MINUTE;
}

const sendBeside = (change: PredictionChange): Thunk<Promise<unknown>> =>
  forViewer(async (dispatch, getState) => {
    const { cid } = change;
    if (await dispatch(isOvertaken(change))) return;
    await dispatch(submit(change));
    const newest = changeOnItsWay(getState(), cid);
    // The newer choice may have reached the service before this one, so send it again.
    if (newest && newest !== change && isOpen(getState(), cid)) await dispatch(sendBeside(newest));
  });

/**
 * Sends the changes that wait. The viewer's latest choice must be there before the competition
 * closes, so it is also sent while an older call has no answer. The outbox then sends it once more
 * after all older calls, because one of them may have reached the service last.
 */
export const sendWaitingPredictions =
  (): Thunk<Promise<void> | undefined> => (dispatch, getState) => {
    const settled = dispatch(changes.sendWaiting());
    const waiting = () => changes.waitingIn(getState());
    const sendUrgent = () =>
      waiting()
        .filter((change) => isUrgent(getState(), change))
        .forEach((change) => void dispatch(sendBeside(change)).catch(() => {}));
    if (settled)
      delayAtMost(Math.min(...waiting().map(({ cid }) => patience(getState(), cid))), sendUrgent);
    return settled;
  };

/**
 * Keeps a prediction. A complete one shows at once, and waits on the device until the service has
 * accepted or refused it. An incomplete one stays on the device, and the last complete one stays
 * registered: whoever swaps two songs right before the end would otherwise have no prediction.
 * Resolves when nothing waits any more.
 */
export const saveLocalPrediction = (cid: number, picks: Pick[]) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const competition = getPredictedCompetition(getState(), cid);
    if (!competition) return null;
    const places = placesOf(picks);
    if (!isComplete(places, competition)) return dispatch(savePrediction(userId, cid, places));
    const waiting = changeOnItsWay(getState(), cid);
    const known = waiting
      ? waiting.known && [...waiting.known, waiting.places]
      : [getRegisteredPrediction(getState(), cid)];
    const season = getState().season.id;
    const draft = getDraft(getState(), cid) ?? waiting?.draft;
    const settled = dispatch(changes.put({ cid, places, at: Date.now(), season, known, draft }));
    void dispatch(sendWaitingPredictions());
    return settled;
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
    const picks = picksOf(getUserPrediction(getState(), cid), competition).map((pick, index) =>
      index + 1 === place ? entryId : pick !== entryId && pick,
    );
    await dispatch(saveLocalPrediction(cid, picks));
  };
