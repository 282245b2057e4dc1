import { useRef } from 'react';

import { underLoader } from '@/core/life/underLoader';
import type { Thunk } from '@/core/store/actions';
import { useDispatch } from '@/core/store/useDispatch';
import { wait } from '@/core/values/wait';
import { useIsShown } from '@/ui/useIsShown';

/** It has gone well when it resolves with true. */
export type Step = Thunk<Promise<boolean | undefined>>;

/**
 * Takes a step that can't be undone under the busy layer, which stays for `least` milliseconds and
 * until the step has ended. The layer stops no key, so a press meanwhile is dropped here. A view
 * that is gone by then isn't told of the end.
 */
export function useUnderLoader(least = 0) {
  const dispatch = useDispatch();
  const isRunning = useRef(false);
  const isShown = useIsShown();

  return (step: Step, onEnd?: (wentWell: boolean) => void) => {
    if (isRunning.current) return;
    isRunning.current = true;
    const lasting: Step = async () => {
      const [wentWell] = await Promise.all([
        dispatch(step).catch(() => false),
        least && wait(least),
      ]);
      return wentWell;
    };
    void dispatch(underLoader(lasting, Infinity)).then((wentWell) => {
      isRunning.current = false;
      if (isShown()) onEnd?.(!!wentWell);
    });
  };
}
