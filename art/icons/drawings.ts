/*
 * Describes every icon as a list of strokes under its name. This is data only: a stroke says what
 * to add or remove and along which path, and nothing is drawn here. The order in a list matters,
 * since a removal affects what came before it and a later solid can fill the cleared place again.
 * Outlines that several icons need are constants, and figures of people come from one function at
 * different sizes, so that related icons stay alike.
 */
import { box, dot, gear, heart, star, starCuts } from './shapes';

/** `line` draws a line and `solid` a filled shape; `cut` and `hole` remove them. */
export type Stroke = [kind: 'line' | 'solid' | 'cut' | 'hole', path: string, pen?: number];

/**
 * Widths and paths have to be changed together. The ones below agree on about 42.7 units for one
 * step of the grid: `info` has 341, which is 8 steps, and is centred on x 4, while `chat` has
 * 1037, about 24.3 steps, and is centred on 12.15. Icons without a width are laid out around x 12.
 */
export interface Drawing {
  /** The width in the font's units. The drawing's grid is 24 high, and as wide as this makes it. */
  advance?: number;
  /**
   * Worked through from first to last. `phone_star` shows why: it fills the handset, removes a
   * star with a pen of 5 to clear a margin, then fills the same star. With the last two swapped,
   * the star itself would be gone.
   */
  strokes: Stroke[];
}

/**
 * An open path, so it suits only the kinds that follow a line, such as `cut`. The round and the
 * square icon share it, and both are centred on 12,12. `checkmark` and `check-alt` have their own
 * paths and don't follow a change here.
 */
const CHECK = 'M7.3 12.3L10.6 15.5L16.8 8.7';
/**
 * Leaves the upper right of the grid free. In `phone_star`, a star with its middle at 17.2,6.9
 * goes there, so a handset that reached further in that direction would be eaten by the star's
 * margin.
 */
const HANDSET =
  'M8.1 3.5L10.2 7.9L8 10.3C9.2 12.6 11.4 14.8 13.7 16L16.1 13.8L20.5 15.9' +
  'C20.6 18.6 18.8 20.6 16.2 20.5C9.4 20.1 3.9 14.6 3.5 7.8C3.4 5.2 5.4 3.4 8.1 3.5z';
/**
 * A box from 2.8 to 21.5 across and 3.2 to 17 down, with corners of 3.8 and a tail that ends at y
 * 21. Its middle without the tail is 12.15,10.1. The dots of `chat` and the cross of `chatx` are
 * placed around that point by hand, so they have to move with it.
 */
const BUBBLE =
  'M6.6 3.2H17.7A3.8 3.8 0 0 1 21.5 7V13.2A3.8 3.8 0 0 1 17.7 17H11.6L6.6 21V17A3.8 3.8 0 0 1 2.8 13.2V7A3.8 3.8 0 0 1 6.6 3.2z';
/**
 * Symmetric about y 12 and ends at x 13.2. The cross of `muted` and the waves of `unmuted` begin
 * further right, and both icons have the same width, so switching between them doesn't shift the
 * speaker.
 */
const SPEAKER = 'M3.4 9.2H7.2L13.2 4.4V19.6L7.2 14.8H3.4z';

/**
 * Head and body are separate paths, so that an icon can clear or fill each in turn. All measures
 * grow with `size` from `top`: at size 1, the head ends 6.2 below it, the curve of the shoulders
 * peaks at about 8.95, and the flat base is at 16 and 10.8 wide.
 */
const person = (x: number, top: number, size: number) => ({
  head: dot(x, top + 3.4 * size, 2.8 * size),
  body:
    `M${x - 5.4 * size} ${top + 16 * size}C${x - 5.4 * size} ${top + 6.6 * size} ` +
    `${x + 5.4 * size} ${top + 6.6 * size} ${x + 5.4 * size} ${top + 16 * size}z`,
});
/**
 * The middle of `ppl`: its width of 1268 is about 29.72 steps, and half of that is 14.86. The base
 * is at 3.4 + 16 x 1.06 = 20.36, a little lower than that of the smaller figures at 19.74.
 */
const FRONT = person(14.86, 3.4, 1.06);
/**
 * Its body reaches to x 10.7, while the front one starts at 9.1. Because of this overlap, `ppl`
 * clears the front figure's shape with a wide pen before filling it.
 */
const LEFT = person(6.2, 6.3, 0.84);
/**
 * The mirror image of the left figure: 29.72 - 6.2 = 23.52. Move both, or the group becomes
 * lopsided.
 */
const RIGHT = person(23.52, 6.3, 0.84);
/**
 * Removed from the disc of `menu_user`, so it has to stay inside it. The lower corners of the body
 * are about 5.6 from the disc's middle, against a radius of 7.4, which leaves a rim even after the
 * pen has widened the hole.
 */
const OWNER = person(12, 6.6, 0.62);

/**
 * Things are solid, and signs are lines. All have the same line width, for gaps and rounded corners
 * too.
 */
export const drawings: Record<string, Drawing> = {
  'angle-left': { advance: 655, strokes: [['line', 'M11.3 4.2L3.5 12L11.3 19.8']] },
  'angle-right': { advance: 655, strokes: [['line', 'M4.05 4.2L11.85 12L4.05 19.8']] },
  'arrow-left': { strokes: [['solid', 'M17 3.4V20.6L6 12z']] },
  'arrow-right': { strokes: [['solid', 'M7 3.4V20.6L18 12z']] },
  'arrow-up': { strokes: [['solid', 'M3.4 17H20.6L12 6z']] },
  'arrow-down': { strokes: [['solid', 'M3.4 7H20.6L12 18z']] },

  check: {
    strokes: [
      ['solid', dot(12, 12, 9)],
      ['cut', CHECK],
    ],
  },
  'check-alt': { advance: 1132, strokes: [['line', 'M3.6 12.9L10.2 19.3L22.9 4.9']] },
  checkmark: { strokes: [['line', 'M4.6 12.5L9.9 17.6L19.4 6.8']] },
  checked: {
    strokes: [
      ['solid', box(3.2, 3.2, 17.6, 17.6, 3.4)],
      ['cut', CHECK],
    ],
  },
  unchecked: { strokes: [['line', box(3.4, 3.4, 17.2, 17.2, 3.2)]] },
  cross: { strokes: [['line', 'M4.4 4.4L19.6 19.6M19.6 4.4L4.4 19.6']] },
  'modal-cross': {
    strokes: [
      ['line', dot(12, 12, 8.8)],
      ['line', 'M9 9L15 15M15 9L9 15'],
    ],
  },
  closemark: {
    strokes: [
      ['solid', dot(12, 12, 9)],
      ['cut', 'M8.5 8.5L15.5 15.5M15.5 8.5L8.5 15.5'],
    ],
  },
  plus: { strokes: [['line', 'M12 3.6V20.4M3.6 12H20.4']] },

  star: { strokes: [['solid', star(12, 12.8, 10)]] },
  heart: { strokes: [['solid', heart(12, 12.3, 18.4)]] },
  lock: {
    strokes: [
      ['line', 'M7.8 11.5V7.5A4.2 4.2 0 0 1 16.2 7.5V11.5'],
      ['solid', box(4.8, 11.2, 14.4, 9.4, 1.2)],
      ['cut', 'M12 14.6V17.2'],
    ],
  },
  info: {
    advance: 341,
    strokes: [
      ['line', 'M4 10.6V20'],
      ['solid', dot(4, 4.6, 0.9)],
    ],
  },
  warning: {
    strokes: [
      ['solid', 'M12 3.6L21.2 19.8H2.8z'],
      ['cut', 'M12 9.4V13.2'],
      ['hole', dot(12, 17.2, 1.4)],
    ],
  },
  search: {
    strokes: [
      ['line', dot(10.4, 10.4, 6.9)],
      ['line', 'M15.5 15.5L20.6 20.6'],
    ],
  },
  clock: {
    strokes: [
      ['line', dot(12, 12, 8.8)],
      ['line', 'M12 7.2V12.3L15.4 14.4'],
    ],
  },
  list: {
    advance: 1186,
    strokes: [
      ['line', 'M9.4 4.6H24.6M9.4 12H24.6M9.4 19.4H24.6'],
      ['solid', dot(4, 4.6, 0.9) + dot(4, 12, 0.9) + dot(4, 19.4, 0.9)],
    ],
  },
  filter: { strokes: [['line', 'M3.4 6H20.6M6.8 12H17.2M10.2 18H13.8']] },
  settings: {
    strokes: [
      ['solid', gear(12, 12, 9.4, 2.4, 8)],
      ['hole', dot(12, 12, 3.3)],
    ],
  },
  exit: {
    strokes: [
      ['line', 'M9.4 3.4H5.6Q3.4 3.4 3.4 5.6V18.4Q3.4 20.6 5.6 20.6H9.4'],
      ['line', 'M9.4 12H20.4M15.8 7.2L20.6 12L15.8 16.8'],
    ],
  },
  video: {
    strokes: [
      ['solid', dot(12, 12, 9)],
      ['hole', 'M10.2 8.3V15.7L16 12z', 1.2],
    ],
  },

  chat: {
    advance: 1037,
    strokes: [
      ['solid', BUBBLE],
      ['hole', dot(7.7, 10.2, 1.3) + dot(12.15, 10.2, 1.3) + dot(16.6, 10.2, 1.3)],
    ],
  },
  'paper-plane': {
    strokes: [
      ['solid', 'M20.6 3.4L14.6 20.6L10.6 13.4L3.4 9.4z'],
      ['hole', 'M16.6 7.4L9.4 13.4L10.6 14.6z', 0.8],
    ],
  },
  chatx: {
    advance: 1037,
    strokes: [
      ['solid', BUBBLE],
      ['cut', 'M9.2 7.2L15.1 13.1M15.1 7.2L9.2 13.1'],
    ],
  },
  rotate: {
    advance: 1037,
    strokes: [
      ['line', 'M18.9 16.6A8.4 8.4 0 1 1 18.6 6.9'],
      ['solid', 'M20.4 3.6V8.9H15.1z'],
    ],
  },
  expand: {
    strokes: [['line', 'M14.4 3.4H20.6V9.6M20.2 3.8L14 10M9.6 20.6H3.4V14.4M3.8 20.2L10 14']],
  },
  shrink: {
    strokes: [['line', 'M20.4 9.8H14.2V3.6M14.6 9.4L20.6 3.4M3.6 14.2H9.8V20.4M9.4 14.6L3.4 20.6']],
  },
  muted: {
    advance: 1331,
    strokes: [
      ['solid', SPEAKER],
      ['line', 'M19.4 8.2L27 15.8M27 8.2L19.4 15.8'],
    ],
  },
  unmuted: {
    advance: 1331,
    strokes: [
      ['solid', SPEAKER],
      ['line', 'M18.4 8.6A5 5 0 0 1 18.4 15.4M22.6 4.6A10.6 10.6 0 0 1 22.6 19.4'],
    ],
  },

  phone_regular: { strokes: [['solid', HANDSET]] },
  phone_star: {
    strokes: [
      ['solid', HANDSET],
      ['hole', star(17.2, 6.9, 4.6), 5],
      ['solid', star(17.2, 6.9, 4.6)],
    ],
  },

  menu_heart: {
    strokes: [
      ['solid', heart(12, 12.3, 18.4)],
      ['cut', 'M12 4V11.6M12 11.6L1 15.4M12 11.6L23 15.4', 1.4],
    ],
  },
  menu_star: {
    strokes: [
      ['solid', star(12, 12.8, 10)],
      ['cut', starCuts(12, 12.8, 7), 1.4],
    ],
  },
  menu_rezeduzi3: {
    strokes: [
      ['solid', 'M12 4.4L19.4 6.4L15.8 19.4L8.4 17.4z'],
      ['hole', 'M4.4 6.6L12 4.6L15.6 18L8 20z', 5],
      ['solid', 'M4.4 6.6L12 4.6L15.6 18L8 20z'],
      ['hole', heart(10, 12.3, 5)],
    ],
  },
  ppl: {
    advance: 1268,
    strokes: [
      ['solid', LEFT.head + RIGHT.head],
      ['solid', LEFT.body + RIGHT.body],
      ['hole', FRONT.body, 5],
      ['hole', FRONT.head, 5],
      ['solid', FRONT.head],
      ['solid', FRONT.body],
    ],
  },
  more: { strokes: [['solid', dot(7, 12, 0.8) + dot(12, 12, 0.8) + dot(17, 12, 0.8)]] },
  menu_user: {
    strokes: [
      ['solid', dot(12, 12, 7.4)],
      ['hole', OWNER.head, 1],
      ['hole', OWNER.body, 1],
    ],
  },
};
