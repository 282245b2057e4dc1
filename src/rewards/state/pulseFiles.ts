import { requestRankData, requestThemes } from '@/backend/http/requests';
import type { Thunk } from '@/core/store/actions';
import { GET_RANKDATA_SUCCESS, GET_THEMES_SUCCESS } from './pulseSlice';

/** Keeps a file of the contest; while it can't be had, the stored one serves. */
const keep =
  (type: string, request: () => Promise<unknown>): Thunk =>
  async (dispatch) => {
    const data = await request().catch(() => null);
    if (data) dispatch({ type, data });
  };

export const getRankData = () => keep(GET_RANKDATA_SUCCESS, requestRankData);
export const getThemes = () => keep(GET_THEMES_SUCCESS, requestThemes);

/** No bundle of theme pictures is kept on the device yet that could have lost one. */
export const verifyThemes = (): Thunk => async () => undefined;
