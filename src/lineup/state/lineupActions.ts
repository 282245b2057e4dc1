import { requestLineup, requestResults } from '@/backend/http/requests';
import type { Thunk } from '@/core/store/actions';
import { wait } from '@/core/values/wait';
import { updatePredictionComps } from '@/predictions/state/predictionActions';
import { checkForAchievements } from '@/rewards/state/achievements';
import { lineupFile, resultsAnswer } from './compactFiles';
import { getLineupSuccess } from './lineupSlice';
import { getResultsSuccess, type ResultsState } from './resultsSlice';

/**
 * Reads the season's line-up in the background. If that succeeds, the store forgets all predictions
 * that came from the service (see `updatePredictionComps`).
 * @public For screens that ask for the line-up anew.
 */
export const getLineup = (): Thunk => async (dispatch) => {
  requestLineup(lineupFile)
    .then((file) => {
      dispatch(getLineupSuccess(file));
      dispatch(updatePredictionComps(file));
    })
    .catch(() => undefined);
};

/**
 * Reads the season's results in the background. They may bring the viewer a trophy. Pass the
 * version of the stored results as `oldRV`. If the answer is empty, because the season has no
 * results yet, the store keeps that version. The main loop then reads the results again if the
 * state file names another version.
 * @public For screens that ask for the results anew.
 */
export const getResults =
  (oldRV: ResultsState['version']): Thunk =>
  async (dispatch) => {
    requestResults(resultsAnswer)
      .then(async (file) => {
        dispatch(getResultsSuccess(file || { results: false, oldRV }));
        await wait(1000);
        await dispatch(checkForAchievements({}, 'newresult'));
      })
      .catch(() => undefined);
  };
