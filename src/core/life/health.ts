import { isBusy, meaningOf } from '../values/failures';
import type { ServiceName } from './reconnections';
import { createReloads } from './reloads';
import { createTries } from './tries';

/**
 * A bad network loses single calls, too. Only after so many in a row does the service count as
 * silent.
 */
const MOST_LOST = 4;

function createHealth(service: ServiceName) {
  const reloads = createReloads(service);

  /**
   * Any answer shows that a service is no longer silent. A busy one may answer some calls and still
   * be busy.
   */
  let trouble: 'silent' | 'busy' | undefined;
  let sent = 0;
  /** How many tries were lost in a row. */
  let lost = 0;
  /** How many tries had been sent when the last loss was counted. */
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

    /** Call it when a try is sent, and pass the number that it returns to `failed`. */
    leaves: () => ++sent,

    /**
     * Call it after each answer that comes from the service itself and not from its gateway. Name
     * the call unless it was refused. `hasRested` if the call had waited in line (see `rest`).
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
     * Call it after each failure, with the `number` of the try. Pass `isOverrun` if you know better
     * than `isBusy` whether the service has too much to do.
     */
    failed(failure: unknown, number: number, isOverrun = isBusy(failure)) {
      if (isOverrun) trouble = 'busy';
      else if (meaningOf(failure) !== 'noAnswer') health.answered();
      // Calls that were on their way at the same time count as one loss.
      else if (number > sentAtLoss) {
        sentAtLoss = sent;
        lost += 1;
        if (lost >= MOST_LOST) trouble = 'silent';
      }
    },

    /**
     * Resolves when a call that has failed may be repeated. While the service is in trouble, all
     * such calls stand in line: after each pause the next one tries, and once it is answered, all
     * do. Without trouble, only the call's own pause counts. Returns whether the call has stood in
     * line. If its `isWanted` has become false, its turn goes to the next one.
     */
    async rest(own: ReturnType<typeof createTries>, isWanted = () => true): Promise<boolean> {
      if (!trouble) return own.rest().then(() => false);
      const place = { isWanted };
      waiting.push(place);
      while (waiting.includes(place)) await (pause ??= nextPause());
      return true;
    },

    // What the open screens couldn't load is reported here too, so that each service has one
    // record.
    hasRefused: reloads.hasRefused,
    missing: reloads.missing,
    askForMissing: reloads.askForMissing,
  };
  return health;
}

const records = new Map<ServiceName, ReturnType<typeof createHealth>>();

/** What the app knows about a service: whether it is in trouble, and when it is to be asked again. */
export function healthOf(service: ServiceName): ReturnType<typeof createHealth> {
  const health = records.get(service) ?? createHealth(service);
  records.set(service, health);
  return health;
}

/**
 * Lets the open screens ask all services again for what they lack. Call it when the reason of their
 * failures may be gone, such as an expired token.
 */
export const askForMissing = (): void => records.forEach((health) => health.askForMissing());
