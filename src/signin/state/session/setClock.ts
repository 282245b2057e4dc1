import { updateTS } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';

/**
 * Whether the app's clock is right: with `tsDiff` added, the server's time `ts` lies between the
 * beginning of the call and now.
 */
const isTimeOf = (ts: number, begun: number, { app: { tsDiff } }: RootState) =>
  begun <= ts + tsDiff && ts + tsDiff <= Date.now();

/**
 * Sets the app's clock by the server's time in the answer to a call, unless the clock is right
 * already. It assumes that the server wrote the time halfway through the call.
 */
export const setClock =
  (ts: number | undefined, begun: number): Thunk<void> =>
  (dispatch, getState) => {
    if (ts && !isTimeOf(ts, begun, getState()))
      dispatch(updateTS(ts + Math.round((Date.now() - begun) / 2)));
  };
