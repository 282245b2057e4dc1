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
 * Call it when a change can't be sent again, because the service has refused it or the competition
 * has closed. This reads which prediction the service has. The service may have the change all the
 * same, if an earlier try arrived and only its answer was lost. If not, the viewer gets back the
 * unfinished prediction from before the change (`draft`).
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
 * Throws if the state file names another season than that of the change. The file may be wrong, so
 * the outbox keeps the change and tries again. After a day, this no longer throws. `sendChange`
 * then drops the change, because `isNewest` is false for a change of another season.
 */
function holdForSeason(change: PredictionChange) {
  if (isOfSeason(globalStore.getState(), change)) return;
  if (Date.now() - change.at < DAY) throw new Failure({ meaning: 'later' });
}

const A_MINUTE = 60_000;

/**
 * How long a change may wait and still be sent at once. After a longer wait, the app first asks
 * which prediction the service has, because the viewer may have chosen on another device meanwhile.
 * A lost call fails after 30 seconds, so one lost call alone doesn't make the app ask.
 */
const A_WHILE = 40_000;

/**
 * How long the app may go on asking which prediction the service has, counted from the first call.
 * After a lost connection, the first call often fails, but the next one works. In the last minute
 * before the competition closes, the app also waits no longer than this for an answer.
 */
const STUMBLE = 5000;
const askedSince = new WeakMap<PredictionChange, number>();

/**
 * The prediction that the service has. Resolves with `undefined` if it has none or can't tell, and
 * rejects if another try may help.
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
 * Whether the viewer has registered another prediction on another device since this change. Then
 * that one counts, and is shown here. If the service can't tell, the change is sent, so that it
 * arrives before the competition closes.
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

/**
 * Whether the viewer is signing out. They would never read why a change was refused. And after the
 * next sign-in the service may take it, because this device then counts again.
 */
let isLastTry = false;

const sendChange = (change: PredictionChange) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { cid, places } = change;
    holdForSeason(change);
    await olderCallsOver(userId, change);
    // A newer change replaces this one completely, so this one needn't be sent.
    if (!isNewest(change) || (await dispatch(isOvertaken(change)))) return;
    const competition = getPredictedCompetition(getState(), cid);
    // An unfinished prediction isn't sent: it stays on the device. Earlier versions of the app have
    // put unfinished ones into this outbox too.
    if (competition && !isComplete(places, competition))
      return void dispatch(savePrediction(userId, cid, places));
    try {
      await dispatch(submit(change));
    } catch (failure) {
      holdForSeason(change);
      if (!isNewest(change)) return;
      const isTold = TOLD_REFUSALS.includes(failureCode(failure));
      if (isTold && isLastTry) throw failure;
      // Try again only while the competition is open: later, the service accepts no change.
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
 * How many milliseconds a new choice waits at most for the answer to an older one. The service
 * keeps the choice that arrives last. Without the wait, that might be the older one. As long as no
 * end of the predictions is planned, the wait is short, because they may close at any moment.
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
 * Sends the changes that wait. The latest choice must reach the service before the competition
 * closes, so it is sent even while an older call has no answer. That older call may still arrive
 * last and win, so the outbox sends the latest choice once more after it.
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
 * Tries once more to send the changes that wait, before the viewer signs out. The promise resolves
 * when all have left, or the try has failed.
 */
export const tryPredictionsLast = (): Thunk => async (dispatch) => {
  isLastTry = true;
  await dispatch(changes.tryAtOnce()).finally(() => (isLastTry = false));
};

/**
 * Keeps a prediction. A complete one shows at once, and waits on the device until the service has
 * accepted or refused it. An incomplete one stays on the device, so the service keeps the last
 * complete one: the competition may close while the viewer is just swapping two songs.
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
 * Puts a song into a place. The song leaves its old place, and replaces the one in the new place.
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
