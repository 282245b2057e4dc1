import { errorCheck, errorCheckFor } from '@/backend/errorCheck';
import { initLocale } from '@/backend/locale';
import { getGeoRestriction } from '@/core/contest/appActions';
import { hidePrompt, setAppLoading, setProgressStep } from '@/core/life/lifeActions';
import { noScreen } from '@/core/life/screenNow';
import { startWait } from '@/core/life/startWait';
import { createTries } from '@/core/life/tries';
import { waitBriefly } from '@/core/life/waitBriefly';
import type { Dispatch, Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { Failure, meaningOf } from '@/core/values/failures';
import { orientation } from '@/device/screen/orientation';
import { verifyThemeAssets, verifyThemes } from '@/rewards/state/themeFiles';
import { getTrophyFiles } from '@/rewards/state/trophyFiles';
import { getTerms, hasTerms } from '@/signin/state/terms/getTerms';
import {
  isTooOld,
  STATIC_checkGeoRestriction,
  STATIC_getSettings,
  STATIC_getState,
} from './staticActions';
import { whenConnected } from './whenConnected';

/** The loader shows at least this long, so that it doesn't just flash. */
const SHORTEST = 4000;

function showStep(dispatch: Dispatch, step: number, delay: number): void {
  void startWait(delay).then(() => dispatch(setProgressStep(step)));
}

/**
 * Loads the settings. If the answer is unusable, the app goes on with the stored settings until
 * `STATIC_getState` loads newer ones. Rejects if none are stored, or if the app is too old. Also
 * rejects if there is no answer, so that `whenConnected` can repeat the call.
 */
const loadSettings = (): Thunk => async (dispatch, getState) => {
  try {
    await dispatch(STATIC_getSettings());
  } catch (report) {
    if (!getState().app.settings?.static || isTooOld(report) || meaningOf(report) === 'noAnswer')
      throw report;
  }
};

/**
 * Loads something without which the app can't go on. If an earlier run has stored it (`isStored`),
 * the start waits only a few seconds, and then uses what is stored. If the service refuses the call
 * after that, the viewer is told.
 */
async function load(
  dispatch: Dispatch,
  isStored: boolean,
  attempt: () => Promise<unknown>,
): Promise<void> {
  let isLate = false;
  const loading = whenConnected(dispatch, isStored, () =>
    attempt().catch((failure) => {
      // If `isLate`, the viewer is using the app already. Then give up a call without an answer,
      // and don't tell them. `whenConnected` would repeat the call after "noAnswer", so throw a
      // failure that means "later". It has no code, so `errorCheckFor` shows nothing.
      const isSilent = isLate && meaningOf(failure) === 'noAnswer';
      throw isSilent ? new Failure({ meaning: 'later', cause: failure }) : failure;
    }),
  );
  if (!isStored) return void (await loading);
  loading.catch((failure) => isLate && dispatch(errorCheckFor(noScreen, failure)));
  await waitBriefly(loading);
  isLate = true;
}

/** Loads the settings and the terms, without which the app can't go on, and sets up the texts. */
async function loadFoundations(dispatch: Dispatch, { app }: RootState): Promise<void> {
  await load(dispatch, !!app.settings?.static, () => dispatch(loadSettings()));
  getTrophyFiles();
  await dispatch(initLocale());
  dispatch(setProgressStep(1));
  // Somebody who was abroad at the last start may be back. So everybody counts as at home until
  // `STATIC_checkGeoRestriction` has its answer, which may take long.
  dispatch(getGeoRestriction(false));
  void dispatch(STATIC_checkGeoRestriction());
  showStep(dispatch, 2, 600);
  await load(dispatch, hasTerms(app), getTerms);
}

async function insistOnFoundations(dispatch: Dispatch, state: () => RootState): Promise<void> {
  const tries = createTries();
  for (let hasFailed = false; ; hasFailed = true) {
    try {
      await loadFoundations(dispatch, state());
      if (hasFailed) dispatch(hidePrompt());
      return;
    } catch (failure) {
      const shown = await dispatch(errorCheck(failure));
      // Keep the prompt open. Without it the viewer would see a bar that never fills.
      if (shown) dispatch({ ...shown, data: { ...shown.data, timed: false, closeable: false } });
      await tries.rest();
    }
  }
}

/**
 * Loads what the app needs for its first screen, while the loader shows. Without settings or terms
 * it waits, with a prompt that says why.
 */
export const getStaticData = (): Thunk => async (dispatch, getState) => {
  const begun = Date.now();
  setTimeout(() => void orientation.lock('portrait'), 10);
  dispatch(setProgressStep(0));
  await insistOnFoundations(dispatch, getState);
  showStep(dispatch, 3, 1000);
  const reading = dispatch(STATIC_getState(true));
  const isKnown = getState().app.state.current.seasonId !== undefined;
  const themes = await (isKnown ? waitBriefly(reading) : reading);
  showStep(dispatch, 4, 1200);
  // If the list of themes hasn't changed, make sure that all its pictures are on the device.
  if (themes && themes.ct === getState().pulse.themes.version) void dispatch(verifyThemes());
  // Otherwise the list is new, or may be. `getThemes` downloads the pictures of a new list, so only
  // look up where the stored pictures are.
  else void dispatch(verifyThemeAssets());
  await startWait(Math.max(0, SHORTEST - (Date.now() - begun)));
  showStep(dispatch, 5, 500);
  await startWait(1000);
  showStep(dispatch, 6, 800);
  dispatch(setAppLoading(false));
};
