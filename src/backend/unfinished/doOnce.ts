import { Unreadable } from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { meaningOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { viewerId } from '../user/currentUser';
import { watchViewer } from '../user/forViewer';
import { handedDown } from '../handedDown';
import { changeBegun, changeConfirmed, isFresh } from './unfinishedSlice';

interface Change<Before, Done> {
  /** Reads what there is now, by which `find` can tell later whether the change was made. */
  before: () => Before;
  /**
   * Asks the service whether the change is there. `undefined` if it isn't. `isNew` if it was made just
   * now, and only the answer is missing.
   */
  find: (before: Before, isNew: boolean) => Promise<Done | undefined>;
  /** Sends the change. `undefined` if that has failed. */
  make: () => Promise<Done | undefined>;
  /**
   * Whether a failure that is no refusal proves all the same that nothing was changed. For a change
   * that `find` may mistake for another one.
   */
  leftUndone?: (failure: unknown) => boolean;
}

/**
 * How long to look for a change without an answer: the viewer must soon know that it has failed.
 */
const patience = () => wait(5000).then(() => undefined);

const begin =
  <Before, Done>(
    name: string,
    { before, find, make, leftUndone = () => false }: Change<Before, Done>,
  ): Thunk<Promise<Done | undefined>> =>
  async (dispatch, getState) => {
    const assertStaying = watchViewer(getState);
    const own = { userId: viewerId(getState()), name };
    const earlier = getState().unfinished.begun[own.userId]?.[name];
    // The cast is safe: only this change stores a `before` under this name.
    let done =
      earlier && isFresh(earlier) ? await find(earlier.before as Before, false) : undefined;
    assertStaying();
    if (done === undefined) {
      const begun = before();
      dispatch(changeBegun(own, begun));
      // Store that the change was begun before the call, because the app may end during it.
      await handedDown.dispatchKept();
      assertStaying();
      try {
        done = await make();
      } catch (failure) {
        // An answer that can't be read is no refusal.
        const isRefused = meaningOf(failure) === 'no' && !(failure instanceof Unreadable);
        if (isRefused || leftUndone(failure)) dispatch(changeConfirmed(own));
        // Often only the answer is lost. If the change is there, nobody needs to press again.
        else done = await Promise.race([find(begun, true).catch(() => undefined), patience()]);
        assertStaying();
        if (done === undefined) throw failure;
      }
    }
    if (done !== undefined) dispatch(changeConfirmed(own));
    return done;
  };

/** By viewer and name: the changes that are on their way. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Makes a change that the service would make again at every call. A call whose answer is lost looks
 * like a failure, and the viewer presses again, perhaps after a restart. So the device remembers
 * that the change was begun, until the service has confirmed or refused it, and asks first whether it
 * is there. Whoever wishes it again while it is on its way gets the same answer.
 */
export const doOnce =
  <Before, Done>(name: string, change: Change<Before, Done>): Thunk<Promise<Done | undefined>> =>
  (dispatch, getState) => {
    const own = `${viewerId(getState())} ${name}`;
    const running =
      underWay.get(own) ?? dispatch(begin(name, change)).finally(() => void underWay.delete(own));
    underWay.set(own, running);
    // The cast is safe: only this change runs under this name.
    return running as Promise<Done | undefined>;
  };
