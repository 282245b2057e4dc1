import type { Action, Dispatch, Thunk } from '@/core/store/actions';

/** Stops a part of a sign-in that the viewer has left. No viewer sees this error. */
class StepLeft extends Error {
  override name = 'StepLeft';

  constructor() {
    super('Whoever was signing in has left this step.');
  }
}

/**
 * Runs a part of a sign-in, and stops it when the viewer has left the step: once `hasLeft` returns
 * true, its `dispatch` and `getState` throw. Otherwise a late answer could go into the record of
 * somebody else, who is signing in by then.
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
