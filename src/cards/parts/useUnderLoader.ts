import { useRef } from 'react';

import { hideLoader, showLoader } from '@/core/life/lifeActions';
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
    dispatch(showLoader());
    const pause = least && wait(least);
    void Promise.all([dispatch(step).catch(() => false), pause]).then(([wentWell]) => {
      isRunning.current = false;
      dispatch(hideLoader());
      if (isShown()) onEnd?.(!!wentWell);
    });
  };
}
