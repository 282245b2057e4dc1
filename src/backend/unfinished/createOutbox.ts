import { createTries } from '@/core/life/tries';
import { notSavedYet } from '@/core/notices/notSaved';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { meaningOf } from '@/core/values/failures';
import { handedDown } from '../handedDown';
import { viewerId } from '../user/currentUser';
import { itemLeft, itemQueued } from './unfinishedSlice';

const NOTHING: never[] = [];

/**
 * If a service answers only with failures for this long, the viewer is told that their changes
 * aren't saved yet. Calls without an answer don't count: the viewer sees when there is no
 * connection.
 */
const PATIENCE = 5 * 60_000;
let toldAt = -Infinity;

/** Queues in trouble call this again and again, but the viewer hears it once in ten minutes. */
const tellTrouble = (): Thunk<void> => (dispatch) => {
  if (Math.abs(Date.now() - toldAt) < 10 * 60_000) return;
  toldAt = Date.now();
  dispatch(notSavedYet());
};

/**
 * A queue on the device. The app sends its items by itself, until the service takes or refuses
 * them. Each item belongs to the viewer who has put it there, and is sent only while they are
 * signed in.
 *
 * `send` resolves when the service has taken or refused the item. If `send` rejects, the outbox
 * pauses, or many waiting items would flood a service that is in trouble. Then it sends the next
 * item, except those that `mustFollow` the failed one, and tries that one again later.
 */
export function createOutbox<Item>(
  name: string,
  send: (item: Item) => Thunk<Promise<unknown>>,
  mustFollow: (item: Item, earlier: Item) => boolean = () => false,
) {
  /** By viewer: resolves when the queue is empty, or the viewer has left. */
  const runs = new Map<string, Promise<void>>();
  /** Ends the pause in `deliver`, or keeps it from beginning. */
  let skipPause = () => {};
  /** Tells `tryAtOnce` that its try has failed. */
  let tellFailure = () => {};

  /** The viewer's items that the service may not have yet, the oldest first. */
  const waitingIn = (state: RootState, userId = viewerId(state)): Item[] =>
    // The cast is safe: only this queue stores items under this name.
    (state.unfinished.waiting[userId]?.[name] as Item[] | undefined) ?? NOTHING;

  const canLeave = (item: Item, earlier: Item[]) => !earlier.some((one) => mustFollow(item, one));

  const deliver =
    (userId: string): Thunk =>
    async (dispatch, getState) => {
      const isHere = () => viewerId(getState()) === userId;
      const tries = createTries();
      /** The items that have failed, the latest one last. */
      let failed: Item[] = [];
      let failingSince = Infinity;
      while (isHere()) {
        const items = waitingIn(getState());
        if (!items.length) return;
        // Items that haven't failed go first, so that no item holds up the others for good.
        const [item] = items
          .filter((one, place) => canLeave(one, items.slice(0, place)))
          .sort((one, other) => failed.indexOf(one) - failed.indexOf(other));
        const newItem = new Promise<void>((resolve) => (skipPause = resolve));
        // A call to `tryAtOnce` from now on waits for the try after this one.
        const tellThisFailure = tellFailure;
        // Store the item before it is sent, because the app may end during the call.
        await handedDown.dispatchKept();
        if (!isHere()) return;
        try {
          await dispatch(send(item));
          // The place is still right, because new items are added at the end.
          if (isHere()) dispatch(itemLeft({ userId, name, place: items.indexOf(item) }));
          tries.succeeded();
          failingSince = Infinity;
        } catch (failure) {
          failed = [...failed.filter((one) => one !== item), item];
          tellThisFailure();
          if (meaningOf(failure) !== 'noAnswer') {
            failingSince = Math.min(failingSince, Date.now());
            if (Date.now() - failingSince >= PATIENCE) dispatch(tellTrouble());
          }
          await Promise.race([tries.rest(), newItem]);
        }
      }
    };

  /** Sends what waits. The promise resolves when nothing is left, or the viewer has signed out. */
  const sendWaiting = (): Thunk<Promise<void> | undefined> => (dispatch, getState) => {
    const userId = viewerId(getState());
    if (!waitingIn(getState()).length) return undefined;
    const run =
      runs.get(userId) ?? dispatch(deliver(userId)).finally(() => void runs.delete(userId));
    runs.set(userId, run);
    return run;
  };

  const put =
    (item: Item): Thunk =>
    async (dispatch, getState) => {
      const userId = viewerId(getState());
      if (!userId) return;
      // The service may take this item even if it has just failed with another.
      if (canLeave(item, waitingIn(getState()))) skipPause();
      dispatch(itemQueued({ userId, name, item }));
      await dispatch(sendWaiting());
    };

  /**
   * Sends what waits, without a pause before the next try. The promise resolves when nothing is
   * left, or that try has failed.
   */
  const tryAtOnce = (): Thunk => async (dispatch) => {
    const failure = new Promise<void>((resolve) => (tellFailure = resolve));
    skipPause();
    await Promise.race([dispatch(sendWaiting()), failure]);
  };

  return { put, sendWaiting, tryAtOnce, waitingIn };
}
