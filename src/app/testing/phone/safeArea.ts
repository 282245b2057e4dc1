import { createElement, useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import type { Metrics } from 'react-native-safe-area-context';

import { playedLife } from './life';
import { hear, isAndroid } from './phone';
import { playedScreen, sizeOfWindow } from './screen';

/** Stands in for `react-native-safe-area-context`, as far as the app uses it. */

/**
 * The room that the system keeps at the edges. In landscape, that is the same at both sides, though
 * the camera is only at the left. Some Android phones have their three buttons at the right. Then
 * no room is needed there: the `KeyboardProvider` keeps the whole app off the buttons, which makes
 * the app narrower.
 */
function metrics(): Metrics {
  const { device, shown, buttons } = playedScreen;
  const { top, bottom } = device;
  const { width, height } = sizeOfWindow();
  const frame = { x: 0, y: 0, width, height };
  if (shown === 'portrait') return { insets: { top, right: 0, bottom, left: 0 }, frame };
  const margin = isAndroid() ? buttons : 0;
  const rest = margin ? { right: 0, bottom: 0 } : { right: top, bottom };
  return { insets: { top: 0, left: top, ...rest }, frame: { ...frame, width: width - margin } };
}

/** null if the app was started without a window, as for a push message on Android. */
export const initialWindowMetrics = playedLife.hasWindow ? metrics() : null;

interface Props {
  onChange: (metrics: Metrics) => void;
  children?: ReactNode;
}

/** Reports the room at the edges after mounting, and whenever the app's window changes its size. */
export function SafeAreaListener({ onChange, children }: Props) {
  const told = useRef<Metrics>(undefined);
  const tell = useEffectEvent(() => {
    const { insets, frame } = metrics();
    // On Android, the app's views get their new size a moment after the system's bars have changed.
    // So report the new insets with the old size first.
    if (isAndroid() && told.current) onChange({ insets, frame: told.current.frame });
    onChange((told.current = { insets, frame }));
  });
  useEffect(() => {
    const timer = setTimeout(() => tell());
    const stop = hear('screen', () => tell());
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, []);
  return createElement('View', { style: { flex: 1 } }, children);
}
