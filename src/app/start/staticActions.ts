import { errorCheck } from '@/backend/errorCheck';
import {
  requestCombined,
  requestFeatures,
  requestGeoRestriction,
  requestLineup,
  requestResults,
  requestSettings,
  requestState,
} from '@/backend/http/requests';
import {
  getFeaturesSuccess,
  getGeoRestriction,
  getSettingsSuccess,
  getStateSuccess,
} from '@/core/contest/appActions';
import type { FeaturesFile, SettingsFile } from '@/core/contest/appFiles';
import { readStateFile, type StateFile } from '@/core/contest/contestState';
import { ios } from '@/core/deviceMetrics';
import { clearTimer } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import type { Dispatch, Thunk } from '@/core/store/actions';
import { integer } from '@/core/values/numbers';
import type { CompactLineup, ResultsFile } from '@/lineup/state/compactFiles';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { getResultsSuccess } from '@/lineup/state/resultsSlice';
import { versionsOf } from '@/lineup/state/compactFiles';
import { getRankData, getThemes } from '@/rewards/state/pulseFiles';
import { leadToNewSeason } from '../loop/newSeason';

/** A failure with the names that its prompt is found by. */
const reportOf = (failure: unknown, operation: string) => [failure, 'staticActions', operation];

function checkSettings({ settings }: SettingsFile, appVersion: number): void {
  if (!settings) throw new Error('NO_SETTINGS');
  const isTooOld = integer(settings.year) > appVersion;
  if (!appVersion || !settings.year || isTooOld) throw new Error(ios ? 'OLDV_IOS' : 'OLDV_ANDROID');
}

/** Reads the settings; an app that is too old goes no further. Rejects with an error report. */
export const STATIC_getSettings =
  (): Thunk<Promise<SettingsFile>> => async (dispatch, getState) => {
    try {
      const file: SettingsFile = await requestSettings(v.unread<SettingsFile>());
      checkSettings(file ?? {}, getState().app.appVersion);
      dispatch(getSettingsSuccess(file));
      return file;
    } catch (failure) {
      throw reportOf(failure, 'getSettings');
    }
  };

export const STATIC_checkGeoRestriction = (): Thunk => async (dispatch) => {
  const answer = await requestGeoRestriction(v.object({ status: v.optional(v.unknown()) })).catch(
    () => null,
  );
  dispatch(getGeoRestriction(!answer?.status));
};

const reported = new Set<string>();

/**
 * Shows that a file can't be read, once for each of its versions: every poll tries again, and a
 * viewer in mid-vote must not meet the same prompt every ten seconds.
 */
async function reportOnce(dispatch: Dispatch, report: unknown[], version: unknown): Promise<void> {
  const key = `${report[2]} ${version}`;
  if (reported.has(key)) return;
  const shown = await dispatch(errorCheck(report));
  // One that stays open, such as the forced update, has to come back after a sign-out.
  if (shown && shown.data.timed) reported.add(key);
}

/** Reads one file of the contest; when that fails, the stored one stays in use. */
const refresh =
  (operation: string, version: unknown, read: (dispatch: Dispatch) => Promise<void>): Thunk =>
  (dispatch) =>
    read(dispatch).catch((failure) => reportOnce(dispatch, reportOf(failure, operation), version));

const STATIC_getFeatures = (version?: unknown) =>
  refresh('getFeatures', version, async (dispatch) => {
    dispatch(getFeaturesSuccess(await requestFeatures(v.unread<FeaturesFile>())));
  });

const STATIC_getCombined = (version?: unknown) =>
  refresh('getCombined', version, async (dispatch) => {
    const { lineup, current } = await requestCombined(
      v.unread<{
        lineup: CompactLineup;
        current?: ResultsFile;
      }>(),
    );
    dispatch(getLineupSuccess(lineup));
    if (current) dispatch(getResultsSuccess(current));
  });

const STATIC_getLineup = (version?: unknown) =>
  refresh('getLineup', version, async (dispatch) => {
    dispatch(getLineupSuccess(await requestLineup(v.unread<CompactLineup>())));
  });

const STATIC_getResults = (version?: unknown) =>
  refresh('getResults', version, async (dispatch) => {
    const file = await requestResults(v.unread<ResultsFile | false>());
    if (file) dispatch(getResultsSuccess(file));
  });

const refreshSeason =
  ({ c, lv, rv }: StateFile): Thunk =>
  async (dispatch, getState) => {
    const { lineup, results } = getState();
    const isNewLineup = versionsOf(lineup)[String(c.s)] !== lv;
    const isNewResults = versionsOf(results)[String(c.s)] !== rv;
    if (isNewLineup && isNewResults) await dispatch(STATIC_getCombined(`${lv} ${rv}`));
    else if (isNewLineup) await dispatch(STATIC_getLineup(lv));
    else if (isNewResults) await dispatch(STATIC_getResults(rv));
  };

export interface ThemeVersions {
  /** The themes that the app holds. */
  ct: number;
  /** The themes that the contest names; -2 for none. */
  rtv: number;
}

/** Fetches whatever has a new version, one file after the other. */
const refreshFiles =
  (file: StateFile): Thunk<Promise<ThemeVersions>> =>
  async (dispatch, getState) => {
    await dispatch(refreshSeason(file));
    if (getState().app.featuresVersion !== file.fv) await dispatch(STATIC_getFeatures(file.fv));
    if (getState().app.settingsVersion !== file.sv) await dispatch(STATIC_getSettings());
    if (getState().pulse.ranks.version !== file.pv) await dispatch(getRankData());
    const ct = getState().pulse.themes.version;
    const rtv = file.tv || -2;
    if (ct < rtv) await dispatch(getThemes());
    return { ct, rtv };
  };

const arePredictionsNew = (before: number | undefined, published: unknown) =>
  !!before && !!integer(published) && before !== integer(published);

/**
 * Reads the contest's state, and then every file whose version it raises. At a start a new season
 * is simply taken; later it has a screen of its own. Resolves with false when that fails.
 */
export const STATIC_getState =
  (isStart = false): Thunk<Promise<ThemeVersions | false>> =>
  async (dispatch, getState) => {
    try {
      const file: StateFile = await requestState(v.unread<StateFile>());
      const { current } = readStateFile(file);
      const before = getState().app.state.current;
      if (arePredictionsNew(before.predictionResults, file.c.pr)) {
        dispatch(clearTimer({ timer: 'friendPredictions' }));
      }
      if (!isStart) leadToNewSeason(before, current);
      dispatch(getStateSuccess(file));
      return await dispatch(refreshFiles(file));
    } catch (failure) {
      if (Array.isArray(failure)) await reportOnce(dispatch, failure, '');
      return false;
    }
  };
