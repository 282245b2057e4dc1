import type { Action, Dispatch, Thunk } from '@/core/store/actions';

/** Stops a part of a sign-in that the viewer has left. It isn't shown to anybody. */
class StepLeft extends Error {
  override name = 'StepLeft';

  constructor() {
    super('Whoever was signing in has left this step.');
  }
}

/**
 * Runs a part of a sign-in until `hasLeft` returns true. The next `dispatch` or `getState` then stops
 * it, also in the thunks that it has dispatched. A late answer would otherwise go into the record of
 * whoever is signing in by then.
 */
export const unlessLeft =
  <Result>(run: Thunk<Promise<Result>>, hasLeft: () => boolean): Thunk<Promise<Result>> =>
  async (dispatch, getState) => {
    const assertStaying = () => {
      if (hasLeft()) throw new StepLeft();
    };
    const ownGetState = () => (assertStaying(), getState());
    const ownDispatch = ((next: Action | Thunk<unknown>) => {
      assertStaying();
      return typeof next === 'function' ? next(ownDispatch, ownGetState) : dispatch(next);
    }) as Dispatch;
    return run(ownDispatch, ownGetState);
  };
