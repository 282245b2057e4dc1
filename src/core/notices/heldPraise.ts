import { useEffect, useSyncExternalStore } from 'react';

import { createListeners } from '@/device/createListeners';

const changes = createListeners<void>();
let views = 0;

function count(by: 1 | -1) {
  views += by;
  changes.tell();
}

/**
 * For a view that says at its top what it is about: while it is open, the banners of trophies and
 * ranks wait. They are high, and nothing is lost if they are read later.
 */
export function useHoldsPraise(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    count(1);
    return () => count(-1);
  }, [isOpen]);
}

/** Whether such a view is open. */
export const useIsPraiseHeld = () => useSyncExternalStore(changes.add, () => views > 0);
