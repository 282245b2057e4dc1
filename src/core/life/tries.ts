import { useEffect, useState } from 'react';

import { growingPause, type Pace as Growth } from '@/device/growingPause';
import { meaningOf } from '../values/failures';
import { isAsleep, onReturn } from './reconnections';

interface Pace extends Growth {
  /** When something has worked for so many milliseconds, the next pause is short again. */
  steady?: number;
}

/**
 * Says when to try again. The pause grows with each failure in a row, up to `longest`. A pause ends
 * early when the connection or the viewer is back. It never ends while the app sleeps in the
 * background (`isAsleep`).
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
   * Call it after a failure. It calls `attempt` at the end of the pause. If the connection or the
   * viewer is back earlier, it calls `attempt` at once, with true.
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
    /**
     * As `again`, but returns a promise. It resolves with true if the connection or the viewer is
     * back, and with false after the whole pause.
     */
    rest: () => new Promise<boolean>(again),
    cancel,
    succeeded: () => void (worksSince = Math.min(worksSince, Date.now())),
    /**
     * Whether the pause still lasts. With `longest`, a pause that has lasted for so many
     * milliseconds counts as over.
     */
    isResting: (longest = Infinity) => !!stop && Date.now() - restsSince < longest,
  };
}

/**
 * For an effect: calls `ask` until it succeeds, or until the service refuses it for good. The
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
 * Returns `run`, which repeats `attempt` after pauses until it resolves with true. Meanwhile, other
 * calls of `run` do nothing. After a success, the next call of `run` begins anew, so `attempt` must
 * check whether anything is left to do.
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

/**
 * For calls that may fail for good, such as those for a picture that was deleted: the pauses grow
 * to an hour.
 */
export const PATIENT_PACE: Pace = { longest: 60 * 60_000 };
export const PICTURE_PACE: Pace = { ...PATIENT_PACE, first: 5000 };

/**
 * For a view that loads something. Call `onFailure()` after a failure: `tries` rises when it is
 * time to load again.
 */
export function useAnotherTry(pace?: Pace): { tries: number; onFailure: () => void } {
  const [count, setCount] = useState(0);
  const [tries] = useState(() => createTries(pace));
  useEffect(() => tries.cancel, [tries]);
  const [onFailure] = useState(() => () => tries.again(() => setCount((before) => before + 1)));
  return { tries: count, onFailure };
}
