import { useRef } from 'react';

import { underLoader } from '@/core/life/underLoader';
import type { Thunk } from '@/core/store/actions';
import { useDispatch } from '@/core/store/useDispatch';
import { wait } from '@/core/values/wait';
import { useIsShown } from '@/ui/useIsShown';

/** Rejects, or resolves with nothing or false, if it has failed. */
export type Step<Result = boolean> = Thunk<Promise<Result | false | undefined>>;

/**
 * Runs a step that can't be undone, and shows the loader until it has ended, for at least `least`
 * milliseconds. Keys still work under the loader, so a second press meanwhile is ignored. `onEnd`
 * gets the step's result, or `undefined` if it has failed. If the view has gone, it isn't called.
 */
export function useUnderLoader(least = 0) {
  const dispatch = useDispatch();
  const isRunning = useRef(false);
  const isShown = useIsShown();

  return <Result>(step: Step<Result>, onEnd: (result?: Result) => void) => {
    if (isRunning.current) return;
    isRunning.current = true;
    const lasting: Step<Result> = async () => {
      const [result] = await Promise.all([
        dispatch(step).catch(() => undefined),
        least && wait(least),
      ]);
      return result;
    };
    void dispatch(underLoader(lasting, Infinity)).then((result) => {
      isRunning.current = false;
      if (isShown()) onEnd(result || undefined);
    });
  };
}
