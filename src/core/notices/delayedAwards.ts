import { useEffect, useSyncExternalStore } from 'react';

import { createListeners } from '@/device/createListeners';

const changes = createListeners<void>();
let views = 0;

function count(by: 1 | -1) {
  views += by;
  changes.tell();
}

/**
 * For a view with its heading at the top. The tall banners of trophies and ranks would cover the
 * heading, so they wait until the view is closed.
 */
export function useDelaysAwards(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    count(1);
    return () => count(-1);
  }, [isOpen]);
}

export const useAreAwardsDelayed = () => useSyncExternalStore(changes.add, () => views > 0);
