/*
 * Draws instruments and a microphone from slabs, rods and lumps. Each instrument is drawn around
 * its own origin, then leaned and finally placed in front of the body by its entry in held. The
 * edge colour is derived from the main one, so callers choose a single colour.
 */
import { tinted } from '../brand/palette';
import { box, lump, rod, slab, type Outline } from './solids';
import { between, moved, placed, posed, type Face, type Vec } from './space';

export const instruments = ['guitar', 'accordion', 'keys'] as const;
export type Instrument = (typeof instruments)[number];

/**
 * The part of 1.35 carries the rod past the hand: with the mouth at height 0 and the hand at -2,
 * it starts at -2.7.
 */
export const microphone = (hand: Vec, mouth: Vec): Face[] => [
  ...rod(between(mouth, hand, 1.35), mouth, [0.07, 0.1], '#2B2F55'),
  ...lump(mouth, 0.18, '#C9CCE0'),
];

const HALF_GUITAR: Outline = [
  [-1, 0.1],
  [-0.85, 0.62],
  [-0.3, 0.74],
  [0.1, 0.46],
  [0.55, 0.6],
  [0.92, 0.36],
];
/**
 * The mirrored half is reversed so that the outline runs on around the body instead of crossing
 * itself.
 */
const GUITAR: Outline = [
  ...HALF_GUITAR,
  ...[...HALF_GUITAR].reverse().map(([x, y]) => [x, -y] as const),
];

const guitar = (colour: string, edge: string): Face[] => [
  ...slab(GUITAR, 0.3, colour, edge),
  ...rod([0.5, 0, 0.24], [3, 0, 0.2], [0.1, 0.08], '#5A3423', 4),
  ...slab(box(2.95, -0.18, 3.5, 0.18), 0.14, edge),
  ...lump([0.2, 0, 0.2], [0.24, 0.24, 0.08], '#2A1A1E'),
];

const FOLDS = [0, 1, 2, 3, 4, 5];
const accordion = (colour: string, edge: string): Face[] => [
  ...slab(box(-1.15, -0.78, -0.72, 0.78), 0.9, colour, edge),
  ...slab(box(0.72, -0.78, 1.15, 0.78), 0.9, colour, edge),
  ...FOLDS.flatMap((fold) => {
    // Six folds of 0.24 fill the 1.44 between the two boxes exactly, so their number and width
    // must change together.
    const left = -0.72 + fold * 0.24;
    return slab(box(left, -0.72, left + 0.24, 0.72), 0.7, fold % 2 ? '#F4EDE8' : edge);
  }),
];

/**
 * The last key starts at 1.56 and ends at 1.82, inside the body's edge at 2. A step of 0.31 leaves
 * gaps of 0.05.
 */
const KEYS = Array.from({ length: 12 }, (_, key) => -1.85 + key * 0.31);
const keys = (colour: string, edge: string): Face[] => [
  ...slab(box(-2, -0.32, 2, 0.32), 0.26, colour, edge),
  ...KEYS.flatMap((x) => slab(box(x, -0.27, x + 0.26, 0.1), 0.36, '#F7F3FA')),
];

const held: Record<Instrument, { draw: typeof guitar; lean: number; at: Vec }> = {
  guitar: { draw: guitar, lean: 0.38, at: [-0.4, -3.55, 1] },
  accordion: { draw: accordion, lean: 0, at: [0, -3.4, 0.95] },
  keys: { draw: keys, lean: 0.2, at: [0.1, -3.5, 1.1] },
};

export function instrument(kind: Instrument, colour: string): Face[] {
  const { draw, lean, at } = held[kind];
  return moved(moved(draw(colour, tinted(colour, -0.4)), posed({ lean })), placed(at));
}
