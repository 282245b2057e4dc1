import type { Thunk } from '../store/actions';
import { hideLoader, showLoader } from './lifeActions';
import { screenNow, whenLeft } from './screenNow';

/** How long the loader stays at most, in milliseconds. */
export const LONGEST_LOADER = 10_000;

let latest = 0;

/**
 * Shows the loader while a change is made, for ten seconds at most, and only on `screen`. If you
 * call this some time after the press, another screen may be open by then. So call `screenNow()` at
 * the press, and pass its result.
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
      // By now, the loader may belong to a newer change.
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
