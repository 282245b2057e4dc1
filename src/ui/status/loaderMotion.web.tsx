import { useLayoutEffect, useRef } from 'react';

import { BLINK, FILL_TIME, type BlinkProps, type FillProps } from './loaderMotion.types';

/* The browser itself animates the loader, so the page can start without the animation library. */

const easing = 'ease-in-out';

/**
 * The coloured part of the loader's bar. It slides in from the left, because changing its width
 * would need a new layout in every frame.
 */
export function Fill({ width, colour, radius }: FillProps) {
  const style = {
    width: '100%',
    height: '100%',
    marginLeft: '-100%',
    borderRadius: radius,
    background: colour,
    transform: `translateX(${width}px)`,
    transition: `transform ${FILL_TIME}ms ${easing}`,
  };
  return <div style={style} />;
}

const duration = BLINK.fadeIn + BLINK.stay + BLINK.fadeOut;
const FRAMES = {
  opacity: [0, 1, 1, 0],
  offset: [0, BLINK.fadeIn / duration, 1 - BLINK.fadeOut / duration, 1],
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
