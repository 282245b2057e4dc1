import type { Action, Dispatch, Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { currentUser } from './currentUser';
import type { UserRecord } from './userRecord';

/** Ends what was begun for somebody who is no longer signed in. Nobody is told of it. */
export class ViewerLeft extends Error {
  override name = 'ViewerLeft';

  constructor() {
    super('Whoever asked has left.');
  }
}

/** Notes who is signed in, and gives what throws once that has changed. */
export function watchViewer(getState: () => RootState): () => void {
  const asker = getState().user.currentUserId;
  return () => {
    if (getState().user.currentUserId !== asker) throw new ViewerLeft();
  };
}

/**
 * A thunk whose answers count only while its viewer is signed in. Once that viewer has left, its
 * next `dispatch` or `getState` ends it, and it resolves with `undefined` whatever came of it. So
 * it does, without running, when nobody is signed in.
 */
export const forViewer =
  <Result>(
    run: (dispatch: Dispatch, getState: () => RootState, user: UserRecord) => Promise<Result>,
  ): Thunk<Promise<Result | undefined>> =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    if (!user) return undefined;
    const assertStaying = watchViewer(getState);
    const hasLeft = () => getState().user.currentUserId !== user.userId;
    const ownDispatch = ((action: Action) => (assertStaying(), dispatch(action))) as Dispatch;
    try {
      const result = await run(ownDispatch, () => (assertStaying(), getState()), user);
      return hasLeft() ? undefined : result;
    } catch (failure) {
      if (failure instanceof ViewerLeft || hasLeft()) return undefined;
      throw failure;
    }
  };
