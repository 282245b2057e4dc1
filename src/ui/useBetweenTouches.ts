import { useState, useSyncExternalStore } from 'react';

import { fingers } from '@/device/touch/fingers';

/**
 * A value that changes by itself. While a finger is down it stays as it was, so that nothing
 * changes under the finger. `isHeld` tells when to wait; by default, while any finger is down.
 */
export function useBetweenTouches<Value>(newest: Value, isHeld = fingers.areDown): Value {
  const [shown, show] = useState(newest);
  const isNew = !Object.is(shown, newest);
  // Look at the fingers only if there is a new value. Otherwise every touch would redraw the view.
  const mustWait = useSyncExternalStore(fingers.subscribe, () => isNew && isHeld());
  if (isNew && !mustWait) show(newest);
  return mustWait ? shown : newest;
}
