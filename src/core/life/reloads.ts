import { failureCode, meaningOf, membersOf } from '../values/failures';
import { onReturn, refreshScreens, reloadsOf, type ServiceName } from './reconnections';
import { createTries } from './tries';

/**
 * After so many refusals, a call is repeated only seldom. Fewer may just mean that the service is
 * in trouble.
 */
const MOST_REFUSALS = 6;

const isNowhere = (failure: unknown) =>
  membersOf(failure).status === 404 || failureCode(failure) === 'NOT_FOUND';

/** Lets the open screens ask a service again for what they couldn't load. */
export function createReloads(service: ServiceName) {
  /**
   * For the open screens, which load again together. If a call fails only after 25 seconds, the
   * screens have waited long enough, and the next pause is short.
   */
  const tries = createTries({ steady: 25_000 });
  let isReloadDue = false;
  let endPause = () => {};
  /** For calls that were refused again and again. Most of them will never work, but some will. */
  const lateTries = createTries({ first: 60_000, longest: 10 * 60_000 });
  /** How often each call was refused. */
  const refusals = new Map<string, number>();
  onReturn(() => refusals.clear());

  return {
    /**
     * Whether a call whose name ends with `ending` was refused so often that it isn't worth
     * repeating before the connection or the viewer is back.
     */
    hasRefused: (ending: string): boolean =>
      [...refusals].some(([call, times]) => call.endsWith(ending) && times >= MOST_REFUSALS),

    /** Call it with each call that the service has accepted. */
    forgetRefusals: (call: string) => void refusals.delete(call),

    /**
     * Call it when a screen couldn't load something: after a pause, the open screens ask this
     * service again. Without this they would wait for a new connection, though the network may be
     * fine. With `untilRefused`, a call that is refused again and again isn't repeated before the
     * connection or the viewer is back.
     */
    async missing(call: string, failure: unknown, untilRefused = false) {
      if (isReloadDue || isNowhere(failure)) return;
      if (meaningOf(failure) === 'no') {
        const count = refusals.get(call) ?? 0;
        if (count >= MOST_REFUSALS) {
          if (!untilRefused && !lateTries.isResting())
            lateTries.again((isBack) => isBack || refreshScreens(service));
          return;
        }
        refusals.set(call, count + 1);
      }
      isReloadDue = true;
      const before = reloadsOf();
      // Pause here, not in the line of `health.rest()`: the screens' own calls may be standing
      // there already.
      const isBack = await new Promise<boolean>((end) => {
        endPause = () => end(false);
        tries.again(end);
      });
      tries.cancel();
      isReloadDue = false;
      tries.succeeded();
      // If the connection or the viewer is back, the screens may have loaded everything again
      // already.
      if (!isBack || reloadsOf() === before) refreshScreens(service);
    },

    /** Ends the pause, if there is one. */
    askForMissing: () => endPause(),
  };
}
