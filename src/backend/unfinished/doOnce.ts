import { Unreadable } from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { meaningOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { viewerId } from '../user/currentUser';
import { watchViewer } from '../user/forViewer';
import { handedDown } from '../handedDown';
import { changeBegun, changeConfirmed, isFresh } from './unfinishedSlice';

interface Change<Before, Done> {
  /**
   * Reads the state before the change. `find` compares with it later, to tell whether the change
   * was made.
   */
  before: () => Before;
  /**
   * Asks the service whether it has made the change. `undefined` if it hasn't. `isNew` tells when
   * the change was sent: true if just now, by this press; false if by an earlier press, perhaps
   * before a restart.
   */
  find: (before: Before, isNew: boolean) => Promise<Done | undefined>;
  /** Sends the change. If that fails, it rejects, or resolves with `undefined`. */
  make: () => Promise<Done | undefined>;
  /**
   * Whether a failure means that the service was too busy to make the change. Then `find` isn't
   * called, because it might mistake a change from another device for this change.
   */
  leftUndone?: (failure: unknown) => boolean;
}

/**
 * When `make` has failed, `find` gets only this long to look for the change, so that the viewer
 * soon knows.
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
      // Before the call, store that the change was begun: the app may end during the call.
      await handedDown.dispatchKept();
      assertStaying();
      try {
        done = await make();
      } catch (failure) {
        // An answer that can't be read is no refusal: the service may have made the change.
        const isRefused = meaningOf(failure) === 'no' && !(failure instanceof Unreadable);
        if (isRefused || leftUndone(failure)) dispatch(changeConfirmed(own));
        // Often only the answer is lost. If the service has made the change, the viewer needn't
        // press again.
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
 * For a change that must not be made twice. A call may seem to fail although the service has made
 * the change. So if the viewer presses again within a day, perhaps after a restart, the app first
 * asks whether the change was made. While a call is on its way, another press sends nothing.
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
