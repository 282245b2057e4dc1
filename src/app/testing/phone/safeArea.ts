import { createElement, useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import type { Metrics } from 'react-native-safe-area-context';

import { playedLife } from './life';
import { hear, isAndroid } from './phone';
import { playedScreen, sizeOfWindow } from './screen';

/** `react-native-safe-area-context`, as far as the app uses it. */

/**
 * The room that the system keeps at the edges. In landscape, the camera is at one side, and the
 * three buttons of some Android phones at the other. The `KeyboardProvider` keeps the whole app off
 * these buttons.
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

/** A phone has no metrics before there is a window. */
export const initialWindowMetrics = playedLife.hasWindow ? metrics() : null;

interface Props {
  onChange: (metrics: Metrics) => void;
  children?: ReactNode;
}

/** Tells how things are as soon as it is laid out, and after each turn of the screen. */
export function SafeAreaListener({ onChange, children }: Props) {
  const told = useRef<Metrics>(undefined);
  const tell = useEffectEvent(() => {
    const { insets, frame } = metrics();
    // An Android phone's views follow a frame later than its bars.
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
