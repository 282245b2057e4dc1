import { failureCode, meaningOf, membersOf } from '../values/failures';
import { onReturn, refreshScreens, reloadsOf, type ServiceName } from './reconnections';
import { createTries } from './tries';

/** Services in trouble may also refuse what they would give otherwise, but not for long. */
const MOST_REFUSALS = 6;

const isNowhere = (failure: unknown) =>
  membersOf(failure).status === 404 || failureCode(failure) === 'NOT_FOUND';

/** Lets the open screens ask a service again for what they couldn't load. */
export function createReloads(service: ServiceName) {
  /** For the open screens, which load again together. A call that hangs is as long as a pause. */
  const tries = createTries({ steady: 25_000 });
  let isReloadDue = false;
  let endPause = () => {};
  /** For what is refused again and again. Often that is the last word, but not always. */
  const lateTries = createTries({ first: 60_000, longest: 10 * 60_000 });
  /** How often each call was refused. */
  const refusals = new Map<string, number>();
  onReturn(() => refusals.clear());

  return {
    /** Whether a call whose name ends so was refused again and again, so that only a return helps. */
    hasRefused: (ending: string): boolean =>
      [...refusals].some(([call, times]) => call.endsWith(ending) && times >= MOST_REFUSALS),

    /** Call it with each call that the service has taken. */
    forgetRefusals: (call: string) => void refusals.delete(call),

    /**
     * Call it when a screen couldn't load something. The network may be fine, so nothing else would
     * bring the screen back: after a pause, the open screens ask this service again. `untilRefused`
     * if a call that is refused again and again rests until the next return.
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
      // It takes nobody's turn: what the screens ask may be waiting in line already.
      const isBack = await new Promise<boolean>((end) => {
        endPause = () => end(false);
        tries.again(end);
      });
      tries.cancel();
      isReloadDue = false;
      tries.succeeded();
      // When the connection is back, they have loaded everything already.
      if (!isBack || reloadsOf() === before) refreshScreens(service);
    },

    /** Ends the pause, if there is one. */
    askForMissing: () => endPause(),
  };
}
