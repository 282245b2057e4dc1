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
import {
  featuresFile,
  settingsFile,
  settingsHead,
  type SettingsFile,
} from '@/core/contest/appFiles';
import { stateFile, type StateFile } from '@/core/contest/contestState';
import { ios } from '@/core/platform';
import { hidePrompt } from '@/core/life/lifeActions';
import { createDuty } from '@/core/life/tries';
import { DEFAULTS } from '@/core/settings/defaults';
import * as v from '@/core/shapes';
import type { Action, Dispatch, Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { failureMessage, meaningOf } from '@/core/values/failures';
import { createTurns } from '@/core/values/lateAnswers';
import { integer } from '@/core/values/numbers';
import { codeFiles } from '@/device/late/codeFiles';
import { facts } from '@/device/system/facts';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { getResultsSuccess } from '@/lineup/state/resultsSlice';
import { combinedFile, lineupFile, resultsAnswer, versionIn } from '@/lineup/state/compactFiles';
import { getRankData, getThemes } from '@/rewards/state/pulseFiles';
import { changeContest } from '../loop/newSeason';

/** A failure, and where it happened. The prompt shows the place as a code. */
const reportOf = (failure: unknown, operation: string) => [failure, 'staticActions', operation];

export const isTooOld = (report: unknown): boolean =>
  failureMessage([report].flat()[0]).startsWith('OLDV_');

function checkSettings({ settings }: v.Infer<typeof settingsHead>): void {
  if (!settings) throw new Error('NO_SETTINGS');
  // `year` is the oldest main version of the app that may still run. "47.1.0" counts as 47. If
  // `year` is missing, no version may run.
  const isOlder = integer(settings.year) > integer(facts.appVersion);
  if (settings.year && !isOlder) return;
  codeFiles.lookForRelease();
  throw new Error(ios ? 'OLDV_IOS' : 'OLDV_ANDROID');
}

/** Whether the prompt for a newer app is open. It has no button, so only the app can close it. */
const isTooOldShown = ({ life }: RootState) =>
  !!life.prompt && String(life.prompt.code).startsWith(`${DEFAULTS.error.OLDV_IOS.code}-`);

/** Reads the settings. Rejects with a failure report, also if the app is too old. */
export const STATIC_getSettings =
  (): Thunk<Promise<SettingsFile>> => async (dispatch, getState) => {
    try {
      const given = await requestSettings(settingsHead);
      checkSettings(given);
      const file = v.read(settingsFile, given);
      dispatch(getSettingsSuccess(file));
      // An earlier file may have asked for a newer app by mistake. Its prompt is still open, so
      // close it.
      if (isTooOldShown(getState())) dispatch(hidePrompt());
      return file;
    } catch (failure) {
      throw reportOf(failure, 'getSettings');
    }
  };

const underWay = new Set<string>();

/**
 * Lets only one request of a name run at a time. The main loop may ask again before the service has
 * answered.
 */
async function alone<Result>(
  name: string,
  ask: () => Promise<Result>,
): Promise<Result | undefined> {
  if (underWay.has(name)) return undefined;
  underWay.add(name);
  try {
    return await ask();
  } finally {
    underWay.delete(name);
  }
}

const pingAnswer = v.object({ status: v.optional(v.unknown()) });

/**
 * A ping asks whether the viewer is abroad. An older answer mustn't replace a newer one: the viewer
 * may have switched a VPN off in between.
 */
const pings = createTurns();

/** Whether the last call didn't tell where the viewer is. Then `repeatLostPing` asks again. */
let isPingLost = false;

export const STATIC_checkGeoRestriction = (): Thunk => async (dispatch) => {
  const turn = pings.draw();
  try {
    const { status } = await requestGeoRestriction(pingAnswer);
    if (!turn.claim()) return;
    isPingLost = false;
    dispatch(getGeoRestriction(!status));
  } catch (failure) {
    if (!turn.claim()) return;
    isPingLost = meaningOf(failure) !== 'no';
    // Only a refusal means that the viewer is abroad.
    if (!isPingLost) dispatch(getGeoRestriction(true));
  }
};

const lostPing = createDuty(async () => {
  const { dispatch } = globalStore;
  if (isPingLost) await dispatch(STATIC_checkGeoRestriction());
  return !isPingLost;
});

export const repeatLostPing = (): Thunk => lostPing.run;

const reported = new Set<string>();

/**
 * Tells the viewer that a file can't be read, but only once for each version. The main loop tries
 * again every ten seconds, and would show the same prompt each time, amid the voting.
 */
async function reportOnce(dispatch: Dispatch, report: unknown[], version: unknown): Promise<void> {
  const key = `${report[2]} ${version}`;
  if (!reported.has(key) && (await dispatch(errorCheck(report)))) reported.add(key);
}

/** An older version of the songs' file is enough. */
const haveSongs = ({ season, lineup }: RootState) => versionIn(lineup, season.id) !== undefined;

/**
 * Reads one file of the contest. If that fails, the main loop tries again later, and the viewer is
 * told only if the app can't go on with what it has (`canGoOn`).
 */
const refresh =
  (
    operation: string,
    version: unknown,
    read: () => Promise<Action[]>,
    canGoOn = haveSongs,
  ): Thunk =>
  async (dispatch, getState) => {
    const { id } = getState().season;
    try {
      const brought = (await alone(`${operation} ${id}`, read)) ?? [];
      if (getState().season.id === id) brought.forEach((one) => dispatch(one));
    } catch (failure) {
      if (canGoOn(getState())) return;
      await reportOnce(dispatch, reportOf(failure, operation), version);
    }
  };

const STATIC_getFeatures = (version?: unknown) =>
  refresh(
    'getFeatures',
    version,
    async () => [getFeaturesSuccess(await requestFeatures(featuresFile))],
    ({ app }) => app.featuresVersion !== -1,
  );

const STATIC_getCombined = (version?: unknown) =>
  refresh('getCombined', version, async () => {
    const { lineup, current } = await requestCombined(combinedFile);
    return [getLineupSuccess(lineup), ...(current ? [getResultsSuccess(current)] : [])];
  });

const STATIC_getLineup = (version?: unknown) =>
  refresh('getLineup', version, async () => [getLineupSuccess(await requestLineup(lineupFile))]);

const STATIC_getResults = (version?: unknown) =>
  refresh('getResults', version, async () => {
    const file = await requestResults(resultsAnswer);
    return file ? [getResultsSuccess(file)] : [];
  });

const refreshSeason =
  ({ c, lv, rv }: StateFile): Thunk =>
  async (dispatch, getState) => {
    if (c.s === undefined) return;
    const { app, lineup, results } = getState();
    const { seasonId = c.s } = app.state.current;
    if (seasonId !== c.s) {
      // A planned change has begun the season `seasonId`, but the state file still names the old
      // one, and the versions of its files. So the versions of the new files aren't known. Load
      // these files only if the app has none.
      if (versionIn(lineup, seasonId) === undefined) await dispatch(STATIC_getCombined(seasonId));
      return;
    }
    const isNewLineup = versionIn(lineup, c.s) !== lv;
    const isNewResults = versionIn(results, c.s) !== rv;
    if (isNewLineup && isNewResults) await dispatch(STATIC_getCombined(`${lv} ${rv}`));
    else if (isNewLineup) await dispatch(STATIC_getLineup(lv));
    else if (isNewResults) await dispatch(STATIC_getResults(rv));
  };

const refreshFiles =
  (file: StateFile): Thunk =>
  async (dispatch, getState) => {
    await dispatch(refreshSeason(file));
    if (getState().app.featuresVersion !== file.fv) await dispatch(STATIC_getFeatures(file.fv));
    if (getState().app.settingsVersion !== file.sv)
      await alone('settings', () => dispatch(STATIC_getSettings()));
    if (getState().pulse.ranks.version !== file.pv)
      await alone('ranks', () => dispatch(getRankData()));
    const { version } = getState().pulse.themes;
    if (version !== undefined && version < (file.tv || -2))
      await alone('themes', () => dispatch(getThemes()));
  };

/**
 * Reads the contest's state, and then every file with a new version. If a new season has begun, a
 * page tells the viewer, but not while the app starts (`isStart`). Resolves with the version that
 * the themes had before (`ct`), by which the start-up sees whether they have changed. Resolves with
 * false if the state or new settings couldn't be read, if the app is too old, or if an earlier call
 * is still reading the state.
 */
export const STATIC_getState =
  (isStart = false): Thunk<Promise<{ ct?: number } | false>> =>
  async (dispatch, getState) => {
    try {
      const file = await alone('state', () => requestState(stateFile));
      if (!file) return false;
      const arrival = getStateSuccess(file);
      if (isStart) dispatch(arrival);
      else dispatch(changeContest(arrival));
      const ct = getState().pulse.themes.version;
      await dispatch(refreshFiles(file));
      return { ct };
    } catch (failure) {
      // An app that isn't too old goes on with the files it has, and the main loop tries again.
      if (isTooOld(failure)) await dispatch(errorCheck(failure));
      return false;
    }
  };
