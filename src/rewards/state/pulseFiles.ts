import { requestRankData, requestThemes } from '@/backend/http/requests';
import * as v from '@/core/shapes';
import type { Action, Thunk } from '@/core/store/actions';
import { getRankDataSuccess, getThemesSuccess, type PulseState } from './pulseSlice';

/** Keeps a file of the contest; while it can't be had, the stored one serves. */
const keep =
  <File>(received: (file: File) => Action, request: () => Promise<File>): Thunk =>
  async (dispatch) => {
    const file = await request().catch(() => null);
    if (file) dispatch(received(file));
  };

export const getRankData = () =>
  keep(getRankDataSuccess, () => requestRankData(v.unread<PulseState['ranks']>()));
export const getThemes = () =>
  keep(getThemesSuccess, () => requestThemes(v.unread<PulseState['themes']>()));

/** No bundle of theme pictures is kept on the device yet that could have lost one. */
export const verifyThemes = (): Thunk => async () => undefined;
