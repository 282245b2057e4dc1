import type { Action, Dispatch, Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { currentUser } from './currentUser';
import type { UserRecord } from './userRecord';

/** Stops a thunk whose viewer has signed out. Nobody gets a message about it. */
export class ViewerLeft extends Error {
  override name = 'ViewerLeft';

  constructor() {
    super('Whoever asked has left.');
  }
}

/** Remembers who is signed in. Returns a function that throws if that has changed. */
export function watchViewer(getState: () => RootState): () => void {
  const asker = getState().user.currentUserId;
  return () => {
    if (getState().user.currentUserId !== asker) throw new ViewerLeft();
  };
}

/**
 * Makes a thunk that counts only while its viewer is signed in. If they have left, its next
 * `dispatch` or `getState` stops it, and it resolves with `undefined`. If nobody is signed in, it
 * doesn't run at all.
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
