import { createElement, useEffect, useEffectEvent, type ReactNode } from 'react';
import type { Metrics } from 'react-native-safe-area-context';

import { playedLife } from './life';
import { hear, isAndroid } from './phone';
import { playedScreen, sizeOfScreen } from './screen';

/** `react-native-safe-area-context`, as far as the app uses it. */

/** What the system keeps above and below. A phone that lies has its camera at one side. */
function metrics(): Metrics {
  const { top, bottom } = playedScreen.device;
  const lies = playedScreen.shown === 'landscape';
  const insets = lies
    ? { top: 0, right: top, bottom, left: top }
    : { top, right: 0, bottom, left: 0 };
  const { width, height } = sizeOfScreen();
  // The `KeyboardProvider` keeps the whole app off the buttons at the side.
  const margin = lies && isAndroid() ? playedScreen.buttons : 0;
  return { insets, frame: { x: 0, y: 0, width: width - margin, height } };
}

/** Android has none before there is a window. */
export const initialWindowMetrics = playedLife.hasWindow ? metrics() : null;

interface Props {
  onChange: (metrics: Metrics) => void;
  children?: ReactNode;
}

/** It tells how things are as soon as it is laid out, and after each turn of the screen. */
export function SafeAreaListener({ onChange, children }: Props) {
  const tell = useEffectEvent(() => onChange(metrics()));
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
