import { fitted } from '@/core/deviceMetrics';

/**
 * The categories turn on a reel, as in a slot machine. This tells how to draw one at each position,
 * from -1 (gone) to 1 (coming).
 */
export function drumOf(screenWidth: number) {
  const rel = (size: number) => fitted(size, screenWidth);
  const sine = Math.sin((rel(40) * Math.PI) / 180);
  const passing = [
    -80 / 1.5 + rel(0.31914893617021267),
    -((80 * sine * 0.95) / 1.5) + rel(-0.02875399361022346),
    -((80 * sine * 0.5) / 1.5) + rel(3.6382978723404253),
  ];
  return {
    height: rel(80),
    scales: [1, sine, 1, sine, 1],
    scalesAt: [-1, -0.5, 0, 0.5, 1],
    shifts: [...passing, 0, ...passing.map((shift) => -shift).reverse()],
    shiftsAt: [-1, -0.75, -0.5, 0, 0.5, 0.75, 1],
  };
}
