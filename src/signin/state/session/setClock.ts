import { updateTS } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';

/**
 * Sets the app's clock by the server's time `ts` in the answer to a call. The answer proves only
 * that the server wrote this time between the beginning of the call and now. So `tsDiff` changes no
 * further than that: a slow call mustn't make a nearly right clock wrong. If `tsDiff` is further off
 * than the whole call took, somebody has set the phone's clock wrongly. Then assume that the server
 * wrote the time halfway through the call.
 */
export const setClock =
  (ts: number | undefined, begun: number): Thunk<void> =>
  (dispatch, getState) => {
    if (!ts) return;
    const { tsDiff } = getState().app;
    const now = Date.now();
    const nearest = Math.min(Math.max(tsDiff, begun - ts), now - ts);
    if (nearest === tsDiff) return;
    const took = now - begun;
    const isFarOff = Math.abs(nearest - tsDiff) > took;
    dispatch(updateTS(isFarOff ? ts + Math.round(took / 2) : now - nearest));
  };
