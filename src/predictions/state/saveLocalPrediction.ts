import { errorCheckFor } from '@/backend/errorCheck';
import { deletePrediction, requestUserPrediction, submitPrediction } from '@/backend/http/requests';
import { createOutbox } from '@/backend/unfinished/createOutbox';
import { forViewer } from '@/backend/user/forViewer';
import { screensBelow } from '@/core/life/screenNow';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { Failure, failureCode, meaningOf } from '@/core/values/failures';
import { checkForAchievements } from '@/rewards/state/achievements';
import { CHANGES, changeOnItsWay, isOfSeason, type PredictionChange } from './changes';
import { getUserPredictionsSuccess, savePrediction } from './predictionActions';
import { userPredictions, type Pick, type Places, type UserPredictions } from './records';
import {
  getPredictedCompetition,
  getSettledPrediction,
  getUserPrediction,
  isOpen,
} from './selectors';
import { isComplete, picksOf, placesOf, slotCount } from './slots';

/** How long a viewer may take to fill a place that has become empty, before the service is told. */
const WITHDRAWAL_DELAY = 2000;

const TOLD_REFUSALS = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS'];

const isNewest = (change: PredictionChange) =>
  changeOnItsWay(globalStore.getState(), change.cid) === change;

/** Resolves at that time, or as soon as there is a newer change or the viewer has left. */
const untilReplaced = (change: PredictionChange, time: number) =>
  new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer);
      stop();
      resolve();
    };
    // A clock that was set back must not hold it longer.
    const timer = setTimeout(end, Math.min(time - Date.now(), WITHDRAWAL_DELAY));
    const stop = globalStore.subscribe(() => void (isNewest(change) || end()));
  });

/**
 * Reads what the service has after it has refused a change. An earlier try of this change, or of the
 * one before, may have got through although its answer was lost.
 */
const settle = ({ cid, places, isComplete: isWhole }: PredictionChange) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const told = await requestUserPrediction(userPredictions).catch((failure) => {
      if (meaningOf(failure) !== 'no') throw failure;
      return {} as UserPredictions;
    });
    const registered = told[cid];
    if (registered) return dispatch(getUserPredictionsSuccess(userId, { [cid]: registered }));
    const competition = getPredictedCompetition(getState(), cid);
    const looksRegistered =
      competition && isComplete(getSettledPrediction(getState(), cid), competition);
    if (registered === undefined || !looksRegistered) return undefined;
    // The viewer keeps the picks, but without the last one, because nothing is registered.
    const draft = isWhole ? { ...places, [slotCount(competition)]: false as const } : places;
    return dispatch(savePrediction(userId, cid, draft));
  });

const DAY = 24 * 60 * 60_000;

/** The state file may name another season only by mistake: a new change waits for its own. */
function holdForSeason(change: PredictionChange) {
  if (isOfSeason(globalStore.getState(), change)) return;
  if (Date.now() - change.at < DAY) throw new Failure({ meaning: 'later' });
}

/** After this time, the viewer may have taken another device. A lost call alone takes 30 seconds. */
const A_WHILE = 40_000;

/** Right after a lost connection a call often fails, and the next one doesn't. */
const STUMBLE = 5000;
const askedSince = new WeakMap<PredictionChange, number>();

/** What the service has, or nothing if it can't tell. Rejects if it is worth another try. */
async function registeredBefore(change: PredictionChange) {
  const since = askedSince.get(change) ?? Date.now();
  askedSince.set(change, since);
  try {
    return (await requestUserPrediction(userPredictions))[change.cid];
  } catch (failure) {
    if (meaningOf(failure) !== 'no' && Date.now() - since < STUMBLE) throw failure;
    return undefined;
  }
}

/**
 * Whether another device has registered a prediction since. Then that one counts, and is shown. If
 * the service can't tell, this one counts: it must be there before the competition closes.
 */
const isOvertaken = (change: PredictionChange) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { cid, at, places, known } = change;
    const competition = getPredictedCompetition(getState(), cid);
    if (!known || !competition || Math.abs(Date.now() - at) < A_WHILE) return false;
    const registered = await registeredBefore(change);
    const textOf = (one: Places) => picksOf(one, competition).join();
    if (!registered || [places, ...known].map(textOf).includes(textOf(registered))) return false;
    dispatch(getUserPredictionsSuccess(userId, { [cid]: registered }));
    return true;
  });

const sendChange = (change: PredictionChange) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { cid, places } = change;
    holdForSeason(change);
    if (!change.isComplete) await untilReplaced(change, change.at + WITHDRAWAL_DELAY);
    // The newer one says it all.
    if (!isNewest(change) || (await dispatch(isOvertaken(change)))) return;
    const body = { cid, userId, udid: getState().app.deviceID };
    try {
      await (change.isComplete
        ? submitPrediction({ ...body, prediction: places })
        : deletePrediction(body));
    } catch (failure) {
      holdForSeason(change);
      if (!isNewest(change)) return;
      const isTold = TOLD_REFUSALS.includes(failureCode(failure));
      // After the end no further try would help. What the service has is the prediction.
      if (!isTold && meaningOf(failure) !== 'no' && isOpen(getState(), cid)) throw failure;
      await dispatch(settle(change));
      const operation = change.isComplete ? 'saveLocalPrediction' : 'addTimeout';
      if (isTold)
        void dispatch(
          errorCheckFor(screensBelow('/prediction'), [failure, 'predictionsActions', operation]),
        );
      return;
    }
    holdForSeason(change);
    dispatch(savePrediction(userId, cid, places));
    if (change.isComplete) void dispatch(checkForAchievements({ cid }, 'prediction'));
  });

const changes = createOutbox<PredictionChange>(
  CHANGES,
  sendChange,
  (change, earlier) => change.cid === earlier.cid && change.season === earlier.season,
);

export const sendWaitingPredictions = changes.sendWaiting;

/**
 * Keeps a prediction. Only a complete one is sent to the service, which shows at once and waits on
 * the device until the service has judged it. `becameIncomplete` is true for the change that makes
 * a complete prediction incomplete: the service then removes what it has. Resolves when nothing
 * waits any more.
 */
export const saveLocalPrediction = (cid: number, picks: Pick[], becameIncomplete: boolean) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const competition = getPredictedCompetition(getState(), cid);
    if (!competition) return null;
    const places = placesOf(picks);
    const waiting = changeOnItsWay(getState(), cid);
    const isWhole = isComplete(places, competition) && !becameIncomplete;
    if (isWhole || becameIncomplete || waiting) {
      // The two seconds are those of the change that broke the prediction.
      const at = becameIncomplete || !waiting ? Date.now() : waiting.at;
      const season = getState().season.id;
      const settled = getSettledPrediction(getState(), cid);
      const known = waiting ? waiting.known && [...waiting.known, waiting.places] : [settled];
      await dispatch(changes.put({ cid, places, isComplete: isWhole, at, season, known }));
    } else dispatch(savePrediction(userId, cid, places));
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
