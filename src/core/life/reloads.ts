import { failureCode, meaningOf, membersOf } from '../values/failures';
import { onReturn, refreshScreens, reloadsOf, type ServiceName } from './reconnections';
import { createTries } from './tries';

/**
 * A call that was refused six times will probably never work, so it is repeated only seldom. Fewer
 * refusals may only mean that the service is in trouble.
 */
const MOST_REFUSALS = 6;

const isNowhere = (failure: unknown) =>
  membersOf(failure).status === 404 || failureCode(failure) === 'NOT_FOUND';

/** Lets the open screens ask a service again for what they couldn't load. */
export function createReloads(service: ServiceName) {
  /**
   * The pauses before the open screens load again. They grow until no call fails within 25 seconds
   * after a reload.
   */
  const tries = createTries({ steady: 25_000 });
  let isReloadDue = false;
  let endPause = () => {};
  /** For calls that were refused again and again. Most will never work, but some will. */
  const lateTries = createTries({ first: 60_000, longest: 10 * 60_000 });
  /** How often each call was refused. */
  const refusals = new Map<string, number>();
  onReturn(() => refusals.clear());

  return {
    /**
     * Whether the service has refused a call whose name ends with `ending` so often that it isn't
     * worth repeating.
     */
    hasRefused: (ending: string): boolean =>
      [...refusals].some(([call, times]) => call.endsWith(ending) && times >= MOST_REFUSALS),

    /** Call it when the service has accepted `call`: its earlier refusals then no longer count. */
    forgetRefusals: (call: string) => void refusals.delete(call),

    /**
     * Call it when a screen couldn't load something. After a pause, the open screens then ask this
     * service again, unless it has answered that there is no such thing. A call that was refused
     * again and again is repeated only seldom. With `untilRefused`, it isn't repeated until the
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
      // Don't wait with `rest` (`health.ts`): failed calls stand in line there, and this reload
      // would take the turn of one.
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

    /** If the open screens wait to load again (see `missing`), they do so now. */
    askForMissing: () => endPause(),
  };
}
