import { heart, HEART_HEIGHT, HEART_WIDTH } from './heart';
import { groups } from './palette';

// The viewer groups in the order of the colour wheel, clockwise from the top of the heart.
const WHEEL = [6, 5, 4, 3, 2, 1, 7];

/** The position of each triangle around the wheel, from 0 to 1. */
export const brandTurns = heart.map(({ points }) => {
  const x = points.reduce((sum, point) => sum + point[0], 0) / 3 - HEART_WIDTH / 2;
  const y = points.reduce((sum, point) => sum + point[1], 0) / 3 - HEART_HEIGHT * 0.46;
  return (Math.atan2(x, -y) / (2 * Math.PI) + 1) % 1;
});
const places = brandTurns.map((turn) => Math.floor(turn * WHEEL.length));

const turned = WHEEL.map((_, steps) =>
  heart.map(({ shade }, i) => groups[WHEEL[(places[i] + steps) % WHEEL.length]].shades[shade]),
);

/**
 * The heart with the colours of all viewer groups: a colour for each triangle. Each of the `steps`
 * turns the wheel on by one group.
 */
export const brandColoursTurned = (steps: number): string[] => turned[steps % WHEEL.length];

export const brandColours = brandColoursTurned(0);
