import { failureCode, isBusy, meaningOf, membersOf } from '../values/failures';
import { onReturn, refreshScreens, reloadsOf, type ServiceName } from './reconnections';
import { createTries } from './tries';

/** On a bad network, calls get lost one by one. After so many in a row, the service is silent. */
const MOST_LOST = 4;

/** Services in trouble may also refuse what they would give otherwise, but not for long. */
const MOST_REFUSALS = 6;

const isNowhere = (failure: unknown) =>
  membersOf(failure).status === 404 || failureCode(failure) === 'NOT_FOUND';

function createHealth(service: ServiceName) {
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

  /** For the open screens, which load again together. A call that hangs is as long as a pause. */
  const reloads = createTries({ steady: 25_000 });
  let isReloadDue = false;
  let endReloadPause = () => {};
  /** For what is refused again and again. Often that is the last word, but not always. */
  const lateReloads = createTries({ first: 60_000, longest: 10 * 60_000 });
  const refusals = new Map<string, number>();
  onReturn(() => refusals.clear());

  const health = {
    isInTrouble: () => !!trouble,

    /** Whether a call whose name ends so was refused again and again, so that only a return helps. */
    hasRefused: (ending: string): boolean =>
      [...refusals].some(([call, times]) => call.endsWith(ending) && times >= MOST_REFUSALS),

    /** Call it when a try leaves. `failed` wants to know the number. */
    leaves: () => ++left,

    /** Call it after each answer that the service itself has given, with the call if it was taken. */
    answered(call = '', hasRested = false) {
      lost = 0;
      refusals.delete(call);
      if (trouble === 'busy' && pause && !hasRested) return;
      if (trouble === 'silent') endReloadPause();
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
          if (!untilRefused && !lateReloads.isResting())
            lateReloads.again((isBack) => isBack || refreshScreens(service));
          return;
        }
        refusals.set(call, count + 1);
      }
      isReloadDue = true;
      const before = reloadsOf();
      // It takes nobody's turn: what the screens ask may be waiting in line already.
      const isBack = await new Promise<boolean>((end) => {
        endReloadPause = () => end(false);
        reloads.again(end);
      });
      reloads.cancel();
      isReloadDue = false;
      reloads.succeeded();
      // When the connection is back, they have loaded everything already.
      if (!isBack || reloadsOf() === before) refreshScreens(service);
    },

    askForMissing: () => endReloadPause(),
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
