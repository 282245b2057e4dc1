import { useEffect, useState } from 'react';

import { growingPause, type Pace as Growth } from '@/device/growingPause';
import { meaningOf } from '../values/failures';
import { isAsleep, onReturn } from './reconnections';

interface Pace extends Growth {
  /** How long something must have worked until the pauses are short again. */
  steady?: number;
}

/**
 * Says when to try again. Each pause is longer than the last. It ends early when the connection or
 * the app is back, and never while the phone is in a pocket.
 */
export function createTries({ steady = 0, ...growth }: Pace = {}) {
  let failures = 0;
  let worksSince = Infinity;
  let restsSince = 0;
  let stop: (() => void) | undefined;

  function cancel() {
    stop?.();
    stop = undefined;
  }

  /** Call it after a failure. `attempt` is called at the end of the pause. */
  function again(attempt: () => void) {
    cancel();
    if (Date.now() - worksSince >= steady) failures = 0;
    worksSince = Infinity;
    restsSince = Date.now();
    failures += 1;
    const end = () => {
      cancel();
      attempt();
    };
    const timer = setTimeout(() => isAsleep() || end(), growingPause(failures, growth));
    const forget = onReturn(() => {
      failures = 0;
      end();
    });
    stop = () => {
      clearTimeout(timer);
      forget();
    };
  }

  return {
    again,
    /** The same, as a promise. */
    rest: () => new Promise<void>(again),
    cancel,
    succeeded: () => void (worksSince = Math.min(worksSince, Date.now())),
    /** Whether it is too early for another try. What can't wait for long names its own limit. */
    isResting: (longest = Infinity) => !!stop && Date.now() - restsSince < longest,
  };
}

/**
 * For many calls to one service. Those that have failed share one clock, so that it isn't asked more
 * often the more of them there are: each time one of them finds out whether the service works again,
 * and only then the others follow.
 */
export function createSharedTries(pace?: Pace) {
  const tries = createTries({ steady: 30_000, ...pace });
  let waiting: { isWanted: () => boolean }[] = [];
  let pause: Promise<void> | undefined;
  let endPause = () => {};

  const nextPause = () =>
    new Promise<void>((resolve) => {
      endPause = () => {
        pause = undefined;
        resolve();
      };
      tries.again(() => {
        waiting = waiting.filter((one) => one.isWanted()).slice(1);
        endPause();
      });
    });

  return {
    /** Whether a call has found out that the service is in trouble, and waits. */
    isResting: () => !!pause,
    /**
     * Call it after a failure. Resolves when this call may try again, or isn't wanted any more: then
     * it takes no other's turn.
     */
    async rest(isWanted = () => true) {
      const own = { isWanted };
      waiting.push(own);
      while (waiting.includes(own)) await (pause ??= nextPause());
    },
    /** Call it when a call that has rested is answered. */
    succeeded() {
      tries.succeeded();
      tries.cancel();
      waiting = [];
      endPause();
    },
  };
}

/**
 * For an effect: asks until there is an answer that can be taken, unless the service says no. The
 * returned function stops it.
 */
export function keepAsking<Answer>(
  ask: () => Promise<Answer>,
  take: (answer: Answer) => void,
  onFailure?: (failure: unknown) => void,
): () => void {
  const tries = createTries();
  let isWanted = true;
  const attempt = () =>
    void ask().then(
      (answer) => isWanted && take(answer),
      (failure: unknown) => {
        if (!isWanted) return;
        onFailure?.(failure);
        if (meaningOf(failure) !== 'no') tries.again(attempt);
      },
    );
  attempt();
  return () => {
    isWanted = false;
    tries.cancel();
  };
}

/**
 * For what must be done some time, and is looked after often: `run` does it unless it is being done
 * or has just failed. `attempt` resolves with false to be called again.
 */
export function createDuty(attempt: () => Promise<boolean>): { run: () => Promise<void> } {
  const tries = createTries();
  let isBusy = false;
  async function run() {
    if (isBusy || tries.isResting()) return;
    isBusy = true;
    const isDone = await attempt().catch(() => false);
    isBusy = false;
    if (isDone) tries.succeeded();
    else tries.again(() => void run());
  }
  return { run };
}

/** For pictures: one that is gone for good must not be asked for every minute. */
export const PICTURE_PACE: Pace = { first: 5000, longest: 60 * 60_000 };

/** For a view that loads something: after `onFailure()`, `tries` rises when it is time to load again. */
export function useAnotherTry(pace?: Pace): { tries: number; onFailure: () => void } {
  const [count, setCount] = useState(0);
  const [tries] = useState(() => createTries(pace));
  useEffect(() => tries.cancel, [tries]);
  const [onFailure] = useState(() => () => tries.again(() => setCount((before) => before + 1)));
  return { tries: count, onFailure };
}
