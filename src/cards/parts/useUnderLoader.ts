import { useRef } from 'react';

import { underLoader } from '@/core/life/underLoader';
import type { Thunk } from '@/core/store/actions';
import { useDispatch } from '@/core/store/useDispatch';
import { wait } from '@/core/values/wait';
import { useIsShown } from '@/ui/useIsShown';

/** Resolves with true if it has worked. */
export type Step = Thunk<Promise<boolean | undefined>>;

/**
 * Runs a step that can't be undone, and shows the loader until it has ended, for at least `least`
 * milliseconds. Keys still work under the loader, so a second press meanwhile is ignored. If the
 * view has gone, it isn't told about the end.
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
