import { isBusy, meaningOf } from '../values/failures';
import type { ServiceName } from './reconnections';
import { createReloads } from './reloads';
import { createTries } from './tries';

/** On a bad network, calls get lost one by one. After so many in a row, the service is silent. */
const MOST_LOST = 4;

function createHealth(service: ServiceName) {
  const reloads = createReloads(service);

  /** Where it was silent, any answer ends that. A busy one may answer some calls and still be busy. */
  let trouble: 'silent' | 'busy' | undefined;
  /** How many tries have left, how many were lost in a row, and how many had left by the last loss. */
  let left = 0;
  let lost = 0;
  let leftByLoss = 0;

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

    /** Call it when a try leaves. `failed` wants to know the number. */
    leaves: () => ++left,

    /** Call it after each answer that the service itself has given, with the call if it was taken. */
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

    /** Call it after each failure. `isOverrun` if the caller knows better what a busy service says. */
    failed(failure: unknown, place: number, isOverrun = isBusy(failure)) {
      if (isOverrun) trouble = 'busy';
      else if (meaningOf(failure) !== 'noAnswer') health.answered();
      // Those that were lost side by side are one.
      else if (place > leftByLoss) {
        leftByLoss = left;
        lost += 1;
        if (lost >= MOST_LOST) trouble = 'silent';
      }
    },

    /**
     * Resolves when a call that has failed may be repeated. While the service is in trouble, all such
     * calls stand in line: after each pause the next one tries, and once it is answered, all do.
     * Otherwise only the call's own pause counts. Returns whether it has stood in line. Who isn't
     * wanted any more takes no other's turn.
     */
    async rest(own: ReturnType<typeof createTries>, isWanted = () => true): Promise<boolean> {
      if (!trouble) return own.rest().then(() => false);
      const place = { isWanted };
      waiting.push(place);
      while (waiting.includes(place)) await (pause ??= nextPause());
      return true;
    },

    // What the open screens lack is told here too, so that a service has one record.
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

/** Call it when what kept every service from answering may have ended, such as an old token. */
export const askForMissing = (): void => records.forEach((health) => health.askForMissing());
