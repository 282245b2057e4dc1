import type { Thunk } from '../store/actions';
import { hideLoader, showLoader } from './lifeActions';

/** Long enough for a change that sends several requests, each with its repetitions. */
const PATIENCE = 30_000;

/** Shows the loader until a change is done. If that takes too long, it resolves with false. */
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
