import type { Thunk } from '../store/actions';
import { hideLoader, showLoader } from './lifeActions';

/** For the whole of a change, which may be several requests that are each tried again. */
const PATIENCE = 30_000;

/** Shows the loader until a change has ended. One that takes too long is given up, with false. */
export const underLoader =
  <Result>(change: Thunk<Promise<Result>>, patience = PATIENCE): Thunk<Promise<Result | false>> =>
  async (dispatch) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const givenUp = new Promise<false>((end) => {
      if (patience < Infinity) timer = setTimeout(() => end(false), patience);
    });
    dispatch(showLoader());
    try {
      return await Promise.race([dispatch(change), givenUp]);
    } finally {
      clearTimeout(timer);
      dispatch(hideLoader());
    }
  };
