import { memo, useLayoutEffect, useRef } from 'react';

import { posed, type DrawingProps, type Scene } from './shapes';

/**
 * Each listener of a shared value needs its own number. Reanimated itself uses positive ones, so
 * this one is free.
 */
const LISTENER = -1;

function paint(pen: CanvasRenderingContext2D, { width, height, shapes }: Scene, progress: number) {
  pen.setTransform(pen.canvas.width / width, 0, 0, pen.canvas.height / height, 0, 0);
  pen.clearRect(0, 0, width, height);
  pen.lineJoin = 'round';
  for (const { points, fill, round, move } of shapes) {
    const { corners, opacity } = move
      ? posed(points, move, progress)
      : { corners: points, opacity: 1 };
    if (!opacity) continue;
    pen.globalAlpha = opacity;
    pen.beginPath();
    for (const [x, y] of corners) pen.lineTo(x, y);
    pen.closePath();
    pen.fillStyle = fill;
    pen.fill();
    if (!round) continue;
    pen.strokeStyle = fill;
    pen.lineWidth = round * 2;
    pen.stroke();
  }
}

/**
 * Draws on a canvas. If the shapes were elements of the page, the browser would style and lay out
 * all of them in every frame.
 */
export const Drawing = memo(function Drawing({ scene, progress }: DrawingProps) {
  const canvas = useRef<HTMLCanvasElement>(null);

  useLayoutEffect(() => {
    const pen = canvas.current?.getContext('2d');
    if (!pen) return;
    paint(pen, scene, progress.get());
    progress.addListener(LISTENER, (now) => paint(pen, scene, now));
    return () => progress.removeListener(LISTENER);
  }, [scene, progress]);

  return (
    <canvas
      ref={canvas}
      width={Math.round(scene.width * devicePixelRatio)}
      height={Math.round(scene.height * devicePixelRatio)}
      style={{ width: '100%', height: '100%', objectFit: 'contain' }}
    />
  );
});
