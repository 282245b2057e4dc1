import { useEffect, useEffectEvent, useRef, type CSSProperties } from 'react';
import { ActivityIndicator } from 'react-native';

import { baseColors } from '../colorStyles';
import type { Pull } from './usePull.types';

const DISC = 40;
/** How far the spinner must come to start a refresh. It waits there until the end. */
const ENOUGH = 56;
const FURTHEST = 90;
/** The spinner moves half as far as the finger. */
const DRAG = 0.5;

interface Hearers {
  onMove(distance: number): void;
  onEnd(distance: number): void;
}

/** Follows a finger that moves down while the element can't scroll further up. */
function watchPulls(scroller: HTMLElement, { onMove, onEnd }: Hearers): () => void {
  let watching: AbortController | undefined;

  function begin({ touches, target }: TouchEvent) {
    if (touches.length > 1 || scroller.scrollTop > 0 || !target) return;
    watching?.abort();
    watching = new AbortController();
    const { signal } = watching;
    const from = touches[0];
    let distance: number | undefined;

    const end = (reached: number) => {
      watching?.abort();
      onEnd(reached);
    };
    const move = (event: Event) => {
      const [{ clientX, clientY }] = (event as TouchEvent).touches;
      const down = clientY - from.clientY;
      // The first move shows whether it is a pull, and not scrolling or a swipe to the side.
      if (distance === undefined && down < Math.abs(clientX - from.clientX)) return end(0);
      if (event.cancelable) event.preventDefault();
      distance = Math.min(FURTHEST, Math.max(0, down * DRAG));
      onMove(distance);
    };
    // Listen on the element where the touch began, because it gets the events even after a new row
    // has replaced it.
    target.addEventListener('touchmove', move, { signal, passive: false });
    target.addEventListener('touchend', () => end(distance ?? 0), { signal });
    target.addEventListener('touchcancel', () => end(0), { signal });
  }

  // Without this listener the browser wouldn't let a later one stop the scrolling.
  const mayHoldBack = () => undefined;
  scroller.addEventListener('touchmove', mayHoldBack, { passive: false });
  scroller.addEventListener('touchstart', begin, { passive: true });
  return () => {
    watching?.abort();
    scroller.removeEventListener('touchmove', mayHoldBack);
    scroller.removeEventListener('touchstart', begin);
  };
}

/** Browsers have no control for this. The spinner follows the finger without redrawing. */
export const usePull: Pull = (list, refresh) => {
  const disc = useRef<HTMLDivElement>(null);
  const canPull = !!refresh;
  const isRunning = !!refresh?.isRunning;

  const show = (distance: number, isHeld = false) =>
    Object.assign(disc.current?.style ?? {}, {
      transition: isHeld ? 'none' : 'transform 200ms, opacity 200ms, visibility 200ms',
      transform: `translateY(${distance}px)`,
      opacity: Math.min(1, distance / ENOUGH),
      visibility: distance ? 'visible' : 'hidden',
    });
  const start = useEffectEvent(() => refresh?.start());

  useEffect(() => {
    const scroller = list.current?.getScrollableNode();
    if (!canPull || !scroller) return;
    show(isRunning ? ENOUGH : 0);
    if (isRunning) return;
    return watchPulls(scroller, {
      onMove: (distance) => show(distance, true),
      onEnd: (distance) => (distance >= ENOUGH ? start() : show(0)),
    });
  }, [list, canPull, isRunning]);

  return {
    spinner: canPull && (
      <div ref={disc} style={look}>
        <ActivityIndicator color={baseColors.black} />
      </div>
    ),
  };
};

const look: CSSProperties = {
  position: 'absolute',
  top: -DISC,
  left: `calc(50% - ${DISC / 2}px)`,
  // Above the headings that stay at the top.
  zIndex: 1_000_000,
  display: 'grid',
  placeItems: 'center',
  width: DISC,
  height: DISC,
  borderRadius: '50%',
  background: 'white',
  boxShadow: '0 1px 6px rgba(0, 0, 0, 0.3)',
  visibility: 'hidden',
  pointerEvents: 'none',
};
