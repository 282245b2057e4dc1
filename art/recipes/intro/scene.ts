/*
 * Builds the SVG of any moment of the opening clip from the time alone, so frames can be drawn in
 * any order. The heart opens triangle by triangle while it shrinks into place, then flashes,
 * throws out shards, and breathes and changes colour on the beat while the name rises below it.
 * The timing hangs on the moment of opening, 4.8 seconds, which comes from the score that the tune
 * also uses.
 */
import { brandColoursTurned } from '../../brand/brandHeart';
import { breathingHeart, heart, openHeart, type Point } from '../../brand/heart';
import { wordmark, WORDMARK_WIDTH } from '../../brand/wordmark';
import { mix } from '../../tools/colour';
import { randomFrom } from '../../tools/random';
import { facet, place } from '../../tools/svg';
import { BEAT, OPEN_BEATS, SECONDS } from './score';

export const WIDTH = 864;
export const HEIGHT = 1080;
const MIDDLE: Point = [WIDTH / 2, 452];
const HEART_MIDDLE: Point = [358, 300];
const OPENED = OPEN_BEATS * BEAT;
// Even the first picture shows something, because phones show it until the clip plays.
const LEAD = 0.07;
const BURSTS = [OPENED, OPENED + 4 * BEAT, OPENED + 8 * BEAT];

const clamp = (value: number) => Math.min(1, Math.max(0, value));
const easeOut = (part: number) => 1 - (1 - clamp(part)) ** 3;
const easeInOut = (part: number) => clamp(part) ** 2 * (3 - 2 * clamp(part));

/**
 * Used up while the module loads, so all frames share the same shards. One more call anywhere
 * changes every shard after it.
 */
const random = randomFrom(7);
/**
 * The last burst starts by 9.68 seconds and its shards last less than 1.8, so none is cut off at
 * the end.
 */
const shards = BURSTS.flatMap((start, burst) =>
  Array.from({ length: burst ? 16 : 34 }, () => ({
    start: start + random() * 0.08,
    turn: random() * 2 * Math.PI,
    reach: 220 + random() * 110,
    size: 8 + random() ** 2 * 34,
    spin: (random() - 0.5) * 5,
    lasts: 0.9 + random() * 0.9,
    corners: [0, 1, 2].map((i) => ((i + random() * 0.5) * 2 * Math.PI) / 3),
    colour: brandColoursTurned(0)[Math.floor(random() * heart.length)],
  })),
);

function drawShards(time: number): string {
  return shards
    .filter(({ start, lasts }) => time > start && time < start + lasts)
    .map(({ start, turn, reach, size, spin, lasts, corners, colour }) => {
      const age = (time - start) / lasts;
      const way = 120 + reach * easeOut(age);
      const x = MIDDLE[0] + Math.cos(turn) * way * 0.85;
      const y = MIDDLE[1] + Math.sin(turn) * way;
      const width = size * (1 - age ** 3);
      return facet(
        corners.map((corner): Point => [
          x + Math.cos(corner + spin * age) * width,
          y + Math.sin(corner + spin * age) * width,
        ]),
        mix(colour, '#000000', age ** 2),
      );
    })
    .join('');
}

/** At each beat the colours move on by one viewer group, from the middle outwards. */
function coloursAt(time: number): string[] {
  const beats = (time - OPENED) / BEAT;
  return heart.map(({ points }, i) => {
    const away = Math.hypot(
      points[0][0] + points[1][0] + points[2][0] - 3 * HEART_MIDDLE[0],
      points[0][1] + points[1][1] + points[2][1] - 3 * HEART_MIDDLE[1],
    );
    // The distance above is three times the real one, so a triangle 300 units from the middle lags
    // by 900 / 1800, half a beat. Held at 0 until the heart is open, and at 7 steps after that.
    const moved = Math.min(7, Math.max(0, beats - away / 1800));
    const step = Math.floor(moved);
    const [from, to] = [step, step + 1].map((turned) => brandColoursTurned(turned)[i]);
    // The change fills the first 0.4 of a beat, and then the colour rests.
    return mix(from, to, easeInOut((moved - step) * 2.5));
  });
}

function drawHeart(time: number): string {
  const isOpen = time >= OPENED;
  const beat = ((time - OPENED) / BEAT) % 2;
  // 1 until 10.4 seconds and 0 from 11.6, so that the heart lies still before the clip ends.
  const fading = clamp((SECONDS - 0.4 - time) / 1.2);
  const pulse = isOpen ? Math.exp(-beat * 3) * clamp(beat * 12) * fading : 0;
  // 0 at the opening, so breathing starts from the resting heart, and widest one beat later.
  const breath = isOpen ? 0.32 * (0.5 - 0.5 * Math.cos(Math.PI * beat)) * fading : 0;

  const opening = openHeart((time + LEAD) / OPENED, (part) => easeOut(part * 1.7));
  const points = isOpen ? breathingHeart(breath) : opening;
  const colours = coloursAt(time);
  const flash = isOpen ? Math.exp(-(time - OPENED) * 5) : 0;

  const facets = points.map((corners, i) => {
    // A triangle of step 3 appears at 3 * 0.6 - 0.07 = 1.73 seconds, nearly white, and takes its
    // colour within the next second.
    const age = time + LEAD - heart[i].step * BEAT;
    if (age < 0) return '';
    const white = Math.max(flash, 0.9 * Math.exp(-age * 5));
    return facet(corners, mix(colours[i], '#ffffff', white), Math.min(1.2, 8 * age));
  });
  // Shrinks from 1.56 to 0.8, reached 0.3 seconds after the opening.
  const scale = 0.8 * (1 + 0.95 * (1 - easeInOut(time / (OPENED + 0.3)))) * (1 + 0.06 * pulse);
  const [x, y] = HEART_MIDDLE;
  return place(
    MIDDLE[0],
    MIDDLE[1],
    scale,
    `<g transform="translate(${-x} ${-y})">${facets.join('')}</g>`,
  );
}

function drawName(time: number): string {
  const letters = wordmark('#ffffff', (letter) => {
    // The first letter starts one beat after the opening, at 5.4 seconds. Until its turn a letter
    // is fully transparent and 60 units low.
    const shown = easeOut((time - OPENED - BEAT - letter * 0.07) / 0.7);
    return `opacity="${shown.toFixed(3)}" transform="translate(0 ${(60 * (1 - shown)).toFixed(2)})"`;
  });
  const scale = 0.72;
  return place((WIDTH - WORDMARK_WIDTH * scale) / 2, 868, scale, letters);
}

/** The picture of the clip at a time in seconds. Its edges are black, like the loader around it. */
export const sceneAt = (time: number): string =>
  `<rect width="${WIDTH}" height="${HEIGHT}"/>` +
  drawShards(time) +
  drawHeart(time) +
  drawName(time);
