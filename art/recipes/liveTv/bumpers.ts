/*
 * Makes five short clips that can each repeat without a visible or audible jump. Each entry of the
 * table joins a colour group, a tune and a way for the heart's triangles to move. Time reaches the
 * drawing code as a turn from 0 to 1, and the picture at 1 has to equal the one at 0. The jingle
 * closes its own loop by folding what rings on past the end back onto the start.
 */
import { join } from 'node:path';

import { brandColoursTurned, brandTurns } from '../../brand/brandHeart';
import { breathingHeart, heart, openHeart, type Point } from '../../brand/heart';
import { groups, tinted } from '../../brand/palette';
import { wordmark, WORDMARK_WIDTH } from '../../brand/wordmark';
import { mix } from '../../tools/colour';
import { canEncode, encodeClip } from '../../tools/encodeClip';
import { ASSETS } from '../../tools/files';
import { facet, place, render } from '../../tools/svg';
import { addHall, bass, bell, pitch, strings, thump, toWav, Track } from '../../tools/synth';

const [WIDTH, HEIGHT] = [640, 360];
const SECONDS = 5;
/**
 * Eight beats fill the clip, one for each note of a tune and two for each chord.
 */
const BEAT = SECONDS / 8;
const MIDDLE: Point = [350, 290];

/** From 0 to 1 and back, so that a movement ends where it began. */
const swing = (turn: number) => 0.5 - 0.5 * Math.cos(2 * Math.PI * turn);

const middleOf = (points: Point[]): Point =>
  [0, 1].map((axis) => points.reduce((sum, point) => sum + point[axis], 0) / 3) as Point;

/**
 * The cross product is twice the area, so this catches triangles of less than 25 square units.
 */
const isFlat = ([[ax, ay], [bx, by], [cx, cy]]: Point[]) =>
  Math.abs((bx - ax) * (cy - ay) - (cx - ax) * (by - ay)) < 50;

/** Moves and shrinks each triangle by itself. */
const eachMoved = (move: (middle: Point, index: number) => { by: Point; size: number }) =>
  heart.map(({ points }, index) => {
    const [mx, my] = middleOf(points);
    const { by, size } = move([mx, my], index);
    return points.map(([x, y]): Point => [
      mx + by[0] + (x - mx) * size,
      my + by[1] + (y - my) * size,
    ]);
  });

interface Bumper {
  group: number;
  /** The heart's triangles at a moment of the clip, from 0 to 1. */
  move: (turn: number) => Point[][];
  tune: string;
}

/**
 * The order sets the file numbers. A movement must use whole multiples of the turn, as in turn *
 * 4, or the clip would jump when it repeats.
 */
const bumpers: Bumper[] = [
  { group: 5, tune: 'D5 A5 B4 F#5 G5 D6 A5 E5', move: (turn) => breathingHeart(swing(turn * 4)) },
  {
    group: 3,
    tune: 'A5 F#5 G5 B5 A5 G5 F#5 E5',
    // Open at both ends of the clip, and closed down to 0.2 of the opening in the middle.
    move: (turn) => openHeart(1 - 0.8 * swing(turn) ** 2),
  },
  {
    group: 4,
    tune: 'D5 F#5 A5 D6 B5 G5 E5 A5',
    move: (turn) =>
      eachMoved(([x, y]) => {
        // At most 0.45, when a triangle is 1.45 times as far from the middle sideways, 1.225 times
        // up or down, and 0.775 of its size.
        const out = 0.45 * swing(turn * 2);
        return { by: [(x - MIDDLE[0]) * out, (y - MIDDLE[1]) * out * 0.5], size: 1 - out / 2 };
      }),
  },
  {
    group: 2,
    tune: 'F#5 D5 F#5 B5 D6 B5 A5 C#6',
    // A wave that runs across the heart twice in a clip. Triangles 350 units apart move in
    // opposite directions.
    move: (turn) =>
      eachMoved(([x]) => ({ by: [0, 34 * Math.sin(2 * Math.PI * (turn * 2 - x / 700))], size: 1 })),
  },
  {
    group: 6,
    tune: 'A4 D5 F#5 D5 G5 B5 A5 E5',
    move: (turn) =>
      eachMoved((_, index) => ({
        by: [0, 0],
        size: 1 - 0.7 * swing(turn * 2 - brandTurns[index]) ** 6,
      })),
  },
];

const RAYS = 12;

/**
 * A whole turn moves the rays by 360 / 12 = 30 degrees, just one gap, so the last picture runs
 * into the first. Their length of 520 reaches past the corners, which are at most about 390 away.
 */
function rays(colour: string, turn: number): string {
  const ray = (index: number) =>
    place(
      WIDTH / 2,
      138,
      1,
      `<path d="M0 0L520 -68V68z" fill="${colour}"/>`,
      ((index + turn) * 360) / RAYS,
    );
  return Array.from({ length: RAYS }, (_, index) => ray(index)).join('');
}

function sceneAt({ group, move }: Bumper, turn: number): string {
  const { main } = groups[group];
  const facets = move(turn).map((points, index) => {
    // A flat triangle would still draw its edge.
    if (isFlat(points)) return '';
    const shine = 0.45 * swing(turn * 2 - brandTurns[index]) ** 8;
    return facet(points, mix(brandColoursTurned(group)[index], '#ffffff', shine));
  });
  const name = wordmark('#ffffff', (letter) => {
    // Each letter hops a sixteenth of a cycle after the one before it, twice in a clip.
    const hop = 22 * swing(turn * 2 - letter / 16) ** 8;
    return `transform="translate(0 ${-hop.toFixed(2)})"`;
  });
  return (
    `<rect width="${WIDTH}" height="${HEIGHT}" fill="${tinted(main, -0.82)}"/>` +
    rays(tinted(main, -0.72), turn) +
    place(WIDTH / 2 - MIDDLE[0] * 0.3, 138 - MIDDLE[1] * 0.3, 0.3, facets.join('')) +
    place((WIDTH - WORDMARK_WIDTH * 0.38) / 2, 276, 0.38, name)
  );
}

const CHORDS = ['D2 A3 D4 F#4', 'B1 B3 D4 F#4', 'G1 B3 D4 G4', 'A1 A3 C#4 E4'];

/** Sound after the end is added to the beginning, so that the jingle can repeat. */
function jingle(tune: string): Buffer {
  // Twice as long, to leave room for bells, strings and hall that sound on after the last beat.
  const long = new Track(2 * SECONDS);
  const track = new Track(SECONDS);
  tune.split(' ').forEach((note, beat) => {
    bell(long, beat * BEAT, pitch(note), 0.32, beat % 2 ? 0.3 : -0.3);
    thump(track, beat * BEAT, 0.6);
  });
  CHORDS.forEach((notes, bar) => {
    const [low, ...high] = notes.split(' ').map(pitch);
    high.forEach((note) => strings(long, bar * 2 * BEAT, 2 * BEAT, note, 0.12));
    bass(track, bar * 2 * BEAT, 2 * BEAT, low, 0.32);
  });
  addHall(long, 0.4);
  for (const side of ['left', 'right'] as const) {
    // What sounds at 5.3 seconds is added at 0.3. This must follow the hall, or its echo would be
    // cut off at the end.
    long[side].forEach((value, index) => (track[side][index % track[side].length] += value));
  }
  return toWav(track, 0.48);
}

/** Draws the clips that the live TV shows between two programmes. */
export async function drawBumpers(): Promise<void> {
  if (!canEncode()) return;
  for (const [index, bumper] of bumpers.entries()) {
    // Waits for each clip, so that only one is encoded at a time.
    await encodeClip({
      path: join(ASSETS, `vids/kvinto_vinjett_0${index + 1}.mp4`),
      width: WIDTH,
      height: HEIGHT,
      seconds: SECONDS,
      framesASecond: 25,
      loss: 29,
      sound: jingle(bumper.tune),
      pictureAt: (second) => render(WIDTH, HEIGHT, sceneAt(bumper, second / SECONDS)),
    });
  }
}
