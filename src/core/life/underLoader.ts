import type { Thunk } from '../store/actions';
import { hideLoader, showLoader } from './lifeActions';
import { screenNow, whenLeft } from './screenNow';

/** Nobody should have to wait longer before they may go on. */
export const LONGEST_LOADER = 10_000;

let latest = 0;

/**
 * Shows the loader while a change is made, for ten seconds at most, and only on the screen that has
 * asked for it. The change goes on without it: this resolves or rejects as the change does. Name the
 * screen if something was awaited since the press.
 */
export const underLoader =
  <Result>(change: Thunk<Promise<Result>>, screen = screenNow()): Thunk<Promise<Result>> =>
  async (dispatch) => {
    if (!screen.isOpen()) return dispatch(change);
    const own = ++latest;
    dispatch(showLoader());
    const end = () => {
      clearTimeout(timer);
      stopWatching();
      // The loader may be another change's by now.
      if (own === latest) dispatch(hideLoader());
    };
    const timer = setTimeout(end, LONGEST_LOADER);
    const stopWatching = whenLeft(screen, end);
    try {
      return await dispatch(change);
    } finally {
      end();
    }
  };
