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

  /**
   * Call it after a failure. `attempt` is called at the end of the pause, with whether a return has
   * ended it.
   */
  function again(attempt: (isBack: boolean) => void) {
    cancel();
    if (Date.now() - worksSince >= steady) failures = 0;
    worksSince = Infinity;
    restsSince = Date.now();
    failures += 1;
    const end = (isBack = false) => {
      cancel();
      attempt(isBack);
    };
    const timer = setTimeout(() => isAsleep() || end(), growingPause(failures, growth));
    const forget = onReturn(() => {
      failures = 0;
      end(true);
    });
    stop = () => {
      clearTimeout(timer);
      forget();
    };
  }

  return {
    again,
    /** The same, as a promise. */
    rest: () => new Promise<boolean>(again),
    cancel,
    succeeded: () => void (worksSince = Math.min(worksSince, Date.now())),
    /** Whether it is too early for another try. What can't wait for long names its own limit. */
    isResting: (longest = Infinity) => !!stop && Date.now() - restsSince < longest,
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

/** For what may be refused or gone for good: it must not be asked for every minute. */
export const PATIENT_PACE: Pace = { longest: 60 * 60_000 };
export const PICTURE_PACE: Pace = { ...PATIENT_PACE, first: 5000 };

/** For a view that loads something: after `onFailure()`, `tries` rises when it is time to load again. */
export function useAnotherTry(pace?: Pace): { tries: number; onFailure: () => void } {
  const [count, setCount] = useState(0);
  const [tries] = useState(() => createTries(pace));
  useEffect(() => tries.cancel, [tries]);
  const [onFailure] = useState(() => () => tries.again(() => setCount((before) => before + 1)));
  return { tries: count, onFailure };
}
