import { useLayoutEffect, useRef } from 'react';

import { BLINK, FILL_TIME, type BlinkProps, type FillProps } from './loaderMotion.types';

/* The browser moves these by itself, so that the start does without the animation library. */

const easing = 'ease-in-out';

export function Fill({ width, colour, radius }: FillProps) {
  const transition = `width ${FILL_TIME}ms ${easing}`;
  return (
    <div style={{ width, height: '100%', borderRadius: radius, background: colour, transition }} />
  );
}

const duration = BLINK.in + BLINK.stay + BLINK.out;
const FRAMES = {
  opacity: [0, 1, 1, 0],
  offset: [0, BLINK.in / duration, 1 - BLINK.out / duration, 1],
  easing,
};

export function Blink({ turn, children }: BlinkProps) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!turn) return;
    const blink = box.current?.animate(FRAMES, { duration, fill: 'forwards' });
    return () => blink?.cancel();
  }, [turn]);
  return (
    <div ref={box} style={{ display: 'flex', flexDirection: 'column' }}>
      {children}
    </div>
  );
}
