/**
 * Builds the robot's screen faces as SVG text. Small helpers make strokes, spirals and round eyes,
 * the table joins them into one drawing per mood when the module loads, and `face` wraps the
 * chosen drawing in a group. Strokes and eyeballs name no colour of their own, so they show in the
 * glow which that group sets.
 */
const line = (path: string, pen = 8) =>
  `<path d="${path}" fill="none" stroke-width="${pen}" stroke-linecap="round" stroke-linejoin="round"/>`;

/**
 * Thirty points joined by straight lines. The last has a turn of 13.34 radians, a little over two
 * rounds, and a reach of 17.74.
 */
const spiral = (x: number, y: number) =>
  line(
    'M' +
      Array.from({ length: 30 }, (_, i) => {
        const [turn, reach] = [i * 0.46, 1.5 + i * 0.56];
        return `${(x + reach * Math.cos(turn)).toFixed(1)} ${(y + reach * Math.sin(turn)).toFixed(1)}`;
      }).join('L'),
    4.5,
  );

/**
 * Each circle switches off the stroke it would inherit from the group. The highlight moves with
 * the pupil: with size 15 and a look of 1, -1, the pupil is at x + 1 and the highlight at x - 2.
 */
const round = (x: number, y: number, size: number, lookX = 0, lookY = 0) =>
  `<circle cx="${x}" cy="${y}" r="${size}" stroke="none"/>` +
  `<circle cx="${x + lookX}" cy="${y + lookY}" r="${size * 0.42}" fill="#0E1340" stroke="none"/>` +
  `<circle cx="${x + lookX - size * 0.2}" cy="${y + lookY - size * 0.22}" r="${size * 0.16}" fill="#fff" stroke="none"/>`;

/** The faces on the robot's screen. */
const drawings = {
  puzzled:
    round(-34, -6, 17, 3, -4) +
    line('M20 -4h27') +
    line('M16 -24L48 -30', 6) +
    line('M-15 27q8 -10 16 0t16 0', 7),
  sad:
    round(-34, -2, 15, 2, 4) +
    round(34, -2, 15, -2, 4) +
    line('M-52 -22L-26 -30M52 -22L26 -30', 6) +
    line('M-13 30Q0 19 13 30', 7),
  dizzy: spiral(-34, -5) + spiral(34, -5) + line('M-18 29l9 -7l9 7l9 -7l9 7', 6),
  busy: line('M-47 -2Q-34 -17 -21 -2M21 -2Q34 -17 47 -2') + line('M-18 18Q0 36 18 18', 7),
  startled:
    round(-34, -8, 18) +
    round(34, -8, 18) +
    '<ellipse cx="0" cy="28" rx="8" ry="10" stroke="none"/>',
  sorry:
    round(-34, -4, 15, 0, -5) +
    round(34, -4, 15, 0, -5) +
    line('M-50 -29L-28 -34M50 -29L28 -34', 6) +
    line('M-14 26L14 22', 7),
  glad: round(-34, -6, 15, 1, -1) + round(34, -6, 15, -1, -1) + line('M-18 16Q0 38 18 16', 7),
};

export type Mood = keyof typeof drawings;

export const face = (mood: Mood, glow: string) =>
  `<g fill="${glow}" stroke="${glow}">${drawings[mood]}</g>`;
