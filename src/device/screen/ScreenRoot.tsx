import { useEffect, useState, type ReactNode } from 'react';
import { SafeAreaListener } from 'react-native-safe-area-context';

import { noteSize } from './column';
import { orientation } from './orientation';
import { appArea } from './appArea';

/**
 * After this time, the app starts even if the screen is still sideways. On a split screen, a tablet
 * doesn't let an app turn it upright.
 */
const LONGEST_WAIT = 1000;

const isReady = () => appArea.isKnown() && !appArea.isSideways();

/**
 * The outermost view. The other views read the size of the screen once, when their code loads, so
 * `draw` waits until the size of the upright screen is known. That takes a moment if a push message
 * has started the app, or if the phone is held sideways.
 */
export function ScreenRoot({ draw }: { draw: () => ReactNode }) {
  const [mayDraw, setMayDraw] = useState(isReady);
  useEffect(() => {
    if (mayDraw) return;
    orientation.lock('portrait');
    const timer = setTimeout(() => setMayDraw(true), LONGEST_WAIT);
    return () => clearTimeout(timer);
  }, [mayDraw]);
  return (
    <SafeAreaListener
      onChange={(metrics) => {
        noteSize(metrics.frame);
        appArea.follow(metrics);
        if (isReady()) setMayDraw(true);
      }}
    >
      {mayDraw && draw()}
    </SafeAreaListener>
  );
}
