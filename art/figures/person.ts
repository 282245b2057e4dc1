/*
 * Draws a person as one SVG string, from balls and limbs that are posed in space and then painted
 * flat. The head's parts go through a shared skull pose, so they nod and turn together, while arms
 * and body use the caller's pose directly. Nothing sorts the parts by depth: the order in which
 * the strings are joined decides what covers what, and the z of a hand picks its place in that
 * order.
 */
import { ball, limb } from '../solids/bodies';
import { DARK, draw, laid, type Paint } from '../solids/paint';
import { at, type Pose, posed, sized, turned, type Vec } from '../solids/pose';
import { mix } from '../tools/colour';

export interface Person {
  skin: Paint;
  clothes: Paint;
  hair: Paint;
  cut?: 'short' | 'long' | 'bun';
  /**
   * Passed on as the three angles of `turned`, about a point at the chin.
   */
  head?: [number, number, number];
  /**
   * The hand's position, not an angle. A z of 20 or more brings the arm in front of body and face.
   */
  left?: Vec;
  right?: Vec;
  /** One hand holds a microphone at the mouth. */
  sings?: boolean;
  face?: 'glad' | 'singing';
  isFromBehind?: boolean;
  /** How far the elbows are from the body. */
  elbow?: number;
}

const features = {
  glad:
    '<g fill="#0E1340"><circle cx="-13" cy="0" r="4"/><circle cx="13" cy="0" r="4"/></g>' +
    '<path d="M-9 13Q0 22 9 13" fill="none" stroke="#0E1340" stroke-width="4" stroke-linecap="round"/>',
  singing:
    '<g fill="none" stroke="#0E1340" stroke-width="4" stroke-linecap="round">' +
    '<path d="M-19 0Q-13 -7 -7 0M7 0Q13 -7 19 0"/></g><ellipse cx="0" cy="17" rx="7" ry="8" fill="#0E1340"/>',
};

/**
 * Runs from the hand to `to`, with the ball drawn last so that it covers the end of the handle.
 */
const mic = (from: Vec, to: Vec, pose: Pose) =>
  draw(limb(from, to, 5, 7), DARK, pose) +
  draw(
    ball(2, 1, 8),
    ['#4b5185', '#7d83b4', '#b5b9da', '#dfe1f2', '#ffffff'],
    posed(sized(13), at(...to), pose),
  );

/**
 * Has to come before `sized`, while y is still between -1 and 1: the width factor is then 1.16 at
 * the top and 0.84 at the bottom. With a y of 64 it would be negative and mirror the body.
 */
const tapered: Pose = ([x, y, z]) => [x * (1 - 0.16 * y), y, z];

/** The hair behind a face, or over it if the person looks away. */
const mane = ({ cut = 'short', hair }: Person, skull: Pose, z: number) => {
  // Long hair is a single larger ball, so it needs neither cap nor bun.
  if (cut === 'long')
    return draw(ball(2.8, 1, 15), hair, posed(sized(54, 62, 36), at(0, 8, z - 6), skull));
  const bun = draw(ball(2, 1, 15), hair, posed(sized(23), at(6, -62, -8), skull));
  const cap = draw(ball(2.3, 1, 15), hair, posed(sized(48, 46, 44), at(0, -10, z), skull));
  return (cut === 'bun' ? bun : '') + cap;
};

function face({ skin, hair, face: look }: Person, skull: Pose): string {
  const ear = (side: -1 | 1) =>
    draw(ball(2, 1, 3), skin, posed(sized(9), at(side * 43, 6, 0), skull));
  // A flattened ball that is leaned before it is moved, so it tilts about its own middle and not
  // about the skull's.
  const lock = (seed: number, size: Pose, lean: number, place: Pose) =>
    draw(ball(2.2, 1, seed), hair, posed(size, turned(10, 0, lean), place, skull));
  return (
    ear(-1) +
    ear(1) +
    draw(ball(2.4, 1, 31), skin, posed(sized(43, 41, 40), at(0, 3, 6), skull)) +
    lock(17, sized(32, 14, 26), -17, at(-11, -30, 22)) +
    lock(19, sized(21, 13, 22), 34, at(28, -25, 22)) +
    (look ? laid(posed(at(0, 4, 46), skull), features[look]) : '')
  );
}

/** A singer or a viewer down to the hips. The chin is at 0,0, and the head is 100 high. */
export function person(wish: Person, pose: Pose = (point) => point): string {
  const { skin, clothes, head = [0, 0, 0], elbow = 16, isFromBehind } = wish;
  // The head is lifted by 44 before it turns, which puts the pivot at the chin. Turning first
  // would spin it about its middle and pull the chin off the neck.
  const skull = posed(at(0, -44), turned(...head), at(0, 4, 24), pose);

  const arm = (side: -1 | 1, hand: Vec) => {
    const shoulder: Vec = [side * 38, 27, 0];
    // The elbow is halfway between shoulder and hand, then pushed outwards and 14 down. For the
    // default right hand, that is (38 + 46) / 2 + 16 = 58 across, 69.5 + 14 = 83.5 down and 5
    // forwards.
    const bend: Vec = [
      (shoulder[0] + hand[0]) / 2 + side * elbow,
      (shoulder[1] + hand[1]) / 2 + 14,
      hand[2] / 2,
    ];
    return (
      draw(ball(2, 1, 5), clothes, posed(sized(14), at(...shoulder), pose)) +
      draw(limb(shoulder, bend, 13, 11), clothes, pose) +
      draw(ball(2, 1, 6), clothes, posed(sized(11), at(...bend), pose)) +
      draw(limb(bend, hand, 11, 9), clothes, pose) +
      draw(ball(2.2, 1, 9), skin, posed(sized(13), at(...hand), pose))
    );
  };

  const [left, right] = [wish.left ?? [-46, 112, 10], wish.right ?? [46, 112, 10]] as Vec[];
  // The darker half of the skin paint, stretched to the five shades a paint has, so that the neck
  // looks shaded below the chin.
  const shaded = [skin[0], skin[0], skin[1], skin[1], skin[2]];
  // Long hair seen from the front must lie behind neck and body, so it is drawn first. Other hair
  // waits until after the body, and hair seen from behind until after the face; each person gets
  // just one mane.
  const hangs = wish.cut === 'long' && !isFromBehind;

  // Later parts cover earlier ones. The two tests on z exclude each other, so an arm is drawn
  // once: the default hands, at 10, go behind the body. The microphone comes before the front
  // arms, so that a hand at 20 or more closes over its handle.
  return [
    hangs ? mane(wish, skull, -8) : '',
    draw(limb([0, -14, 0], [0, 20, 0], 14, 16), shaded, pose),
    left[2] < 20 ? arm(-1, left) : '',
    right[2] < 20 ? arm(1, right) : '',
    draw(ball(3, 1, 23), clothes, posed(tapered, sized(43, 64, 30), at(0, 75), pose)),
    hangs || isFromBehind ? '' : mane(wish, skull, -8),
    face(wish, skull),
    isFromBehind ? mane(wish, skull, 20) : '',
    wish.sings ? mic(right, [right[0] * 0.2, -6, 66], pose) : '',
    left[2] >= 20 ? arm(-1, left) : '',
    right[2] >= 20 ? arm(1, right) : '',
  ].join('');
}

/**
 * The shades run from dark to light with the plain tone in the middle, the order that `draw` gets
 * from the other paints too.
 */
export const skinTones: Paint[] = ['#f2c4a0', '#c98a5f', '#8a5636', '#e7ab86'].map((tone) => [
  mix(tone, '#5a1f4a', 0.5),
  mix(tone, '#8a2f4a', 0.22),
  tone,
  mix(tone, '#ffffff', 0.18),
  mix(tone, '#ffffff', 0.4),
]);
