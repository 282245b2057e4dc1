import { onReconnection } from '@/core/life/reconnections';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { handedDown } from '../handedDown';
import { viewerId } from '../user/currentUser';
import { itemLeft, itemQueued } from './unfinishedSlice';

const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;

const NOTHING: never[] = [];

/** Resolves with true as soon as the connection is back, else with false after the pause. */
const isBackWithin = (pause: number) =>
  new Promise<boolean>((resolve) => {
    const end = (isBack: boolean) => {
      clearTimeout(timer);
      stop();
      resolve(isBack);
    };
    const timer = setTimeout(() => end(false), pause);
    const stop = onReconnection(() => end(true));
  });

/**
 * A queue on the device, for what leaves by itself until the service takes or refuses it. Each item
 * belongs to the viewer who has put it there, and leaves only while they are signed in.
 *
 * `send` resolves when an item was taken or refused. If it rejects, the item is sent again later.
 */
export function createOutbox<Item>(name: string, send: (item: Item) => Thunk<Promise<unknown>>) {
  /** By viewer: resolves when the queue is empty, or the viewer has left. */
  const runs = new Map<string, Promise<void>>();

  /** The viewer's items that the service may not have yet, the oldest first. */
  const waitingIn = (state: RootState, userId = viewerId(state)): Item[] =>
    // Only this queue has stored them.
    (state.unfinished.waiting[userId]?.[name] as Item[] | undefined) ?? NOTHING;

  const deliver =
    (userId: string): Thunk =>
    async (dispatch, getState) => {
      const isHere = () => viewerId(getState()) === userId;
      for (let pause = FIRST_PAUSE; isHere();) {
        const [next] = waitingIn(getState());
        if (next === undefined) return;
        // The device must know what has left, because the app may end during the call.
        await handedDown.dispatchKept();
        if (!isHere()) return;
        try {
          await dispatch(send(next));
          if (isHere()) dispatch(itemLeft({ userId, name }));
          pause = FIRST_PAUSE;
        } catch {
          pause = (await isBackWithin(pause)) ? FIRST_PAUSE : Math.min(2 * pause, LONGEST_PAUSE);
        }
      }
    };

  /**
   * Sends what waits, one after the other. Resolves when nothing is left. `undefined` if nothing
   * waits.
   */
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
      await dispatch(sendWaiting());
    };

  return { put, sendWaiting, waitingIn };
}
