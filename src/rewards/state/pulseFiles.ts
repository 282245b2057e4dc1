import { requestRankData, requestThemes } from '@/backend/http/requests';
import { createTries } from '@/core/life/tries';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { sameJson } from '@/core/values/compare';
import { getRankDataSuccess, getThemesSuccess, type ThemesFile } from './pulseSlice';
import { downloadBundle, verifyThemeAssets } from './themeFiles';

const scores = v.maybe(v.array(v.numeric));
const reward = v.object({ t: v.string(), id: v.maybe(v.numberOrText) });
const level = v.object({
  r: v.numeric,
  trophy: v.maybe(v.numberOrText),
  rewards: v.maybe(v.listOf(reward)),
});
const rankData = v.object({
  version: v.maybe(v.numberOrText),
  ranks: v.maybe(v.union([v.array(scores), v.tableOf(scores)])),
  rewards: v.maybe(v.listOf(level)),
});

const path = v.maybe(v.string());
const colors = v.object({ main: v.string(), light: v.string(), tx: v.string(), dv: v.string() });
const theme = v.object({
  theme: v.text,
  title: v.maybe(v.string()),
  unlocksAt: v.maybe(v.numeric),
  assets: v.object({ th: path, fr: path, bg: path, bgt: path, col: v.maybe(colors) }),
});
const themesFile = v.object({
  version: v.maybe(v.numeric),
  bundle: v.fallback(v.object({ zip: path }), {}),
  themes: v.listOf(theme),
});

/** If this fails, the app tries again when it next reads the contest's state. */
export const getRankData = (): Thunk => async (dispatch) => {
  const file = await requestRankData(rankData).catch(() => null);
  if (file) dispatch(getRankDataSuccess(file));
};

/**
 * The list of profile themes may be published long after its version was announced, so the app asks
 * for it again, but less and less often.
 */
const themeTries = createTries({ first: 10_000, longest: 10 * 60_000 });

/**
 * The stored list of themes as its file had it: without the places of the pictures on the device.
 */
const asInFile = (stored: ThemesFile): ThemesFile => ({
  ...stored,
  themes: stored.themes?.map(({ local: _, ...one }) => one),
});

/**
 * Reads the list of profile themes. Resolves when a new one is stored; its pictures are loaded
 * afterwards.
 */
export const getThemes = (): Thunk => async (dispatch, getState) => {
  if (themeTries.isResting()) return;
  const file = await requestThemes(themesFile).catch(() => null);
  if (!file || sameJson(file, asInFile(getState().pulse.themes))) {
    themeTries.again(() => {});
    return;
  }
  themeTries.succeeded();
  dispatch(getThemesSuccess(file));
  void dispatch(verifyThemeAssets());
  void dispatch(downloadBundle(file.bundle.zip));
};
