import { isBusy, meaningOf } from '../values/failures';
import type { ServiceName } from './reconnections';
import { createReloads } from './reloads';
import { createTries } from './tries';

/**
 * A bad network loses single calls, even if the service works. So the service counts as silent only
 * after this many lost calls in a row.
 */
const MOST_LOST = 4;

function createHealth(service: ServiceName) {
  const reloads = createReloads(service);

  /**
   * `silent` after `MOST_LOST` lost tries in a row, until any answer comes. `busy` if the service
   * has too much to do. A busy service may still answer some calls, so not every answer ends `busy`
   * (see `answered`).
   */
  let trouble: 'silent' | 'busy' | undefined;
  let sent = 0;
  /** How many tries were lost in a row. */
  let lost = 0;
  /**
   * How many tries had been sent when the last loss was counted. If another one of those tries is
   * lost, it was on its way at the same time, and doesn't count as a new loss.
   */
  let sentAtLoss = 0;

  const turns = createTries({ steady: 30_000 });
  let waiting: { isWanted: () => boolean }[] = [];
  let pause: Promise<void> | undefined;
  let endPause = () => {};

  const nextPause = () =>
    new Promise<void>((resolve) => {
      endPause = () => {
        pause = undefined;
        resolve();
      };
      turns.again((isBack) => {
        waiting = isBack ? [] : waiting.filter((one) => one.isWanted()).slice(1);
        endPause();
      });
    });

  const health = {
    isInTrouble: () => !!trouble,

    /** Call it when a try is sent. It returns the number of the try, which `failed` needs. */
    leaves: () => ++sent,

    /**
     * Call it after each answer that comes from the service itself and not from its gateway. If the
     * service has accepted the call, pass the call's name: its earlier refusals then no longer
     * count. Pass `hasRested` if the call had to wait in line (see `rest`). While calls wait for a
     * busy service, only the answer to one of them shows that it is no longer busy.
     */
    answered(call = '', hasRested = false) {
      lost = 0;
      reloads.forgetRefusals(call);
      if (trouble === 'busy' && pause && !hasRested) return;
      if (trouble === 'silent') reloads.askForMissing();
      trouble = undefined;
      turns.succeeded();
      turns.cancel();
      waiting = [];
      endPause();
    },

    /**
     * Call it after each failure, with the `number` that `leaves` returned for the try. Pass
     * `isOverrun` if you know better than `isBusy` whether the service has too much to do.
     */
    failed(failure: unknown, number: number, isOverrun = isBusy(failure)) {
      if (isOverrun) trouble = 'busy';
      else if (meaningOf(failure) !== 'noAnswer') health.answered();
      else if (number > sentAtLoss) {
        sentAtLoss = sent;
        lost += 1;
        if (lost >= MOST_LOST) trouble = 'silent';
      }
    },

    /**
     * Resolves when a call that has failed may be repeated. Without trouble, that is after the
     * call's own pause (`own`). While the service is in trouble, such calls wait in line. After
     * each pause, the first call whose `isWanted()` is still true may try. All others may go on
     * when the trouble is over (see `answered`), or when the connection or the viewer is back. This
     * also resolves for calls that are no longer wanted: their callers must drop them. Returns
     * whether the call has waited in line.
     */
    async rest(own: ReturnType<typeof createTries>, isWanted = () => true): Promise<boolean> {
      if (!trouble) return own.rest().then(() => false);
      const place = { isWanted };
      waiting.push(place);
      while (waiting.includes(place)) await (pause ??= nextPause());
      return true;
    },

    // These are here too, so that callers need only `healthOf`.
    hasRefused: reloads.hasRefused,
    missing: reloads.missing,
    askForMissing: reloads.askForMissing,
  };
  return health;
}

const records = new Map<ServiceName, ReturnType<typeof createHealth>>();

/** What the app knows about a service: whether it is in trouble, and when to ask it again. */
export function healthOf(service: ServiceName): ReturnType<typeof createHealth> {
  const health = records.get(service) ?? createHealth(service);
  records.set(service, health);
  return health;
}

/**
 * Lets the open screens load again what they lack, from all services. Call it when the reason why
 * their calls failed may be gone, for example when an expired token has been renewed.
 */
export const askForMissing = (): void => records.forEach((health) => health.askForMissing());
