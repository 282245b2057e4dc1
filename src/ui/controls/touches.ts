import { useEffect, useEffectEvent, type RefObject } from 'react';
import type { GestureResponderEvent, View, ViewProps } from 'react-native';

import { createListeners } from '@/device/createListeners';
import { useEscape } from '@/device/screen/useModality';
import { useWayBack } from '@/device/screen/wayBack';
import { fingers } from '@/device/touch/fingers';
import { presses } from '@/device/touch/presses';

const starts = createListeners<unknown>();

/**
 * For the outermost view of the app, which hears of every touch. It must not take a touch over, or
 * nothing inside it would scroll on a phone.
 */
export const touchWatcher: ViewProps = {
  ...fingers.watcher,
  onStartShouldSetResponderCapture({ target }: GestureResponderEvent) {
    presses.hearTouch();
    starts.tell(target);
    return false;
  },
};

/**
 * While `isActive`, calls back for each touch that begins outside the view, and when the viewer
 * goes back or presses Escape (`useEscape`).
 */
export function useTouchOutside(
  view: RefObject<View | null>,
  isActive: unknown,
  callback: () => void,
): void {
  const hear = useEffectEvent((target: unknown) => {
    // eslint-disable-next-line no-restricted-syntax -- a view's ref is a node, which its type doesn't tell
    const element = view.current as unknown as Node | null;
    if (!element?.contains(target as Node)) callback();
  });
  useEffect(() => (isActive ? starts.add(hear) : undefined), [isActive]);
  useWayBack(!!isActive, callback);
  useEscape(callback, isActive);
}
