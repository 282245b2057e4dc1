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

/**
 * A bad network loses single calls. So the queue rests (`isQuiet`) only after this many calls in a
 * row without an answer.
 */
const MOST_SILENCES = 4;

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
 * `send` resolves when the service has taken or refused the item. If `send` rejects, the item is
 * sent again later. Meanwhile the app sends the next items, except those that `mustFollow` this
 * one. If several calls in a row get no answer, all items wait.
 */
export function createOutbox<Item>(
  name: string,
  send: (item: Item) => Thunk<Promise<unknown>>,
  mustFollow: (item: Item, earlier: Item) => boolean = () => false,
) {
  /** By viewer: resolves when the queue is empty, or the viewer has left. */
  const runs = new Map<string, Promise<void>>();
  /** Ends the wait in `deliver`, because there is a new item. */
  let wake = () => {};

  /** The viewer's items that the service may not have yet, the oldest first. */
  const waitingIn = (state: RootState, userId = viewerId(state)): Item[] =>
    // The cast is safe: only this queue stores items under this name.
    (state.unfinished.waiting[userId]?.[name] as Item[] | undefined) ?? NOTHING;

  /**
   * The index of the first item that can be sent, or -1. `failed` has the items that have just
   * failed.
   */
  const placeOfNext = (items: Item[], failed: Item[]) =>
    items.findIndex(
      (item, place) =>
        !failed.includes(item) &&
        !items.slice(0, place).some((earlier) => mustFollow(item, earlier)),
    );

  const deliver =
    (userId: string): Thunk =>
    async (dispatch, getState) => {
      const isHere = () => viewerId(getState()) === userId;
      const tries = createTries();
      let failed: Item[] = [];
      let pause: Promise<void> | undefined;
      /** How many calls in a row got no answer. */
      let silences = 0;
      /**
       * Whether to send nothing until the pause ends. Then a single item finds out whether the
       * service answers again.
       */
      let isQuiet = false;
      let failingSince = Infinity;
      while (isHere()) {
        const items = waitingIn(getState());
        if (!items.length) return;
        const place = isQuiet ? -1 : placeOfNext(items, failed);
        if (place < 0) {
          pause ??= tries.rest().then(() => {
            pause = undefined;
            // Now the failed items may be sent again. But if the last calls got no answer
            // (`isQuiet`), an item that hasn't failed yet goes first: perhaps the service works,
            // and only the failed items get no answer.
            if (!isQuiet || placeOfNext(waitingIn(getState()), failed) < 0) failed = [];
            isQuiet = false;
          });
          // A new item ends the wait, because it can perhaps be sent at once.
          await Promise.race([pause, new Promise<void>((resolve) => (wake = resolve))]);
          continue;
        }
        // Store the item before it is sent, because the app may end during the call.
        await handedDown.dispatchKept();
        if (!isHere()) return;
        try {
          await dispatch(send(items[place]));
          // The place is still right, because new items are added at the end.
          if (isHere()) dispatch(itemLeft({ userId, name, place }));
          tries.succeeded();
          if (silences >= MOST_SILENCES) failed = [];
          silences = 0;
          failingSince = Infinity;
        } catch (failure) {
          failed.push(items[place]);
          if (meaningOf(failure) === 'noAnswer') {
            silences += 1;
            isQuiet = silences >= MOST_SILENCES;
            continue;
          }
          silences = 0;
          failingSince = Math.min(failingSince, Date.now());
          if (Date.now() - failingSince >= PATIENCE) dispatch(tellTrouble());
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
      dispatch(itemQueued({ userId, name, item }));
      wake();
      await dispatch(sendWaiting());
    };

  return { put, sendWaiting, waitingIn };
}
