/** Moments of the mascot's animation, as values for its prop `frame`. */
export const FRAMES = {
  breathedIn: 25,
  woken: 49,
  miserable: 50,
  waiting: 109,
  content: 125,
  last: 175,
} as const;

/**
 * The mascot's face at rest. A larger number moves an eyebrow, a lip or the lower eyelid down, but
 * the upper eyelid up.
 */
const rest = {
  swell: 1,
  upperLid: 70,
  lowerLid: 70,
  innerBrow: 0,
  outerBrow: 0,
  /** Raises one eyebrow and one corner of the mouth. */
  doubt: 0,
  mouthAt: 405,
  mouthWidth: 45,
  upperLip: 10,
  lowerLip: 10,
  tears: 0,
  blush: 0,
};
export type Pose = typeof rest;

const asleep = { upperLid: -26, lowerLid: 26, innerBrow: 45, outerBrow: 50 };
const KEYS: [frame: number, pose: Partial<Pose>][] = [
  [0, { ...asleep, swell: 0.9, mouthWidth: 22, upperLip: -8, lowerLip: 8 }],
  [25, { ...asleep, mouthWidth: 30, upperLip: -28, lowerLip: 28 }],
  [49, {}],
  [
    50,
    {
      swell: 0.92,
      upperLid: 26,
      lowerLid: 26,
      innerBrow: -5,
      outerBrow: 65,
      mouthAt: 465,
      mouthWidth: 100,
      upperLip: -100,
      lowerLip: -18,
      tears: 1,
    },
  ],
  [
    75,
    {
      swell: 0.95,
      upperLid: 48,
      lowerLid: 62,
      innerBrow: -12,
      outerBrow: 38,
      mouthAt: 445,
      mouthWidth: 80,
      upperLip: -48,
      lowerLip: -48,
    },
  ],
  [
    100,
    {
      swell: 0.97,
      upperLid: 36,
      lowerLid: 56,
      innerBrow: 25,
      outerBrow: 25,
      doubt: 1,
      mouthAt: 415,
      mouthWidth: 68,
      upperLip: 0,
      lowerLip: 0,
    },
  ],
  [
    125,
    {
      upperLid: 62,
      lowerLid: 62,
      outerBrow: 10,
      mouthAt: 388,
      mouthWidth: 82,
      upperLip: 42,
      lowerLip: 42,
    },
  ],
  [
    150,
    {
      swell: 1.03,
      upperLid: 76,
      lowerLid: 62,
      innerBrow: -16,
      outerBrow: -4,
      mouthAt: 372,
      mouthWidth: 112,
      upperLip: 12,
      lowerLip: 92,
      blush: 0.6,
    },
  ],
  [
    175,
    {
      swell: 1.08,
      upperLid: 52,
      lowerLid: -52,
      innerBrow: -24,
      outerBrow: -6,
      mouthAt: 335,
      mouthWidth: 150,
      upperLip: 0,
      lowerLip: 170,
      blush: 1,
    },
  ],
];
const KEY_FRAMES = KEYS.map(([frame]) => frame);
const POSES = KEYS.map(([, pose]) => ({ ...rest, ...pose }));
const MEASURES = Object.keys(rest) as (keyof Pose)[];

/**
 * Only the faces at some frames are written down. Between two of them, all values change evenly.
 */
export function poseAt(frame: number): Pose {
  'worklet';
  let next = 1;
  while (next < KEY_FRAMES.length - 1 && KEY_FRAMES[next] < frame) next += 1;
  const share = (frame - KEY_FRAMES[next - 1]) / (KEY_FRAMES[next] - KEY_FRAMES[next - 1]);
  const pose = { ...POSES[next - 1] };
  for (const name of MEASURES) pose[name] += share * (POSES[next][name] - pose[name]);
  return pose;
}

const MIDDLE = 350;
const EYES_AT = 235;
const EYES_APART = 125;

/**
 * The shape of an eye, the mouth and more: an upper and a lower curve between the same two corners.
 * `top` and `bottom` say how far the middle of each curve lies below the corners. A negative number
 * means above the corners.
 */
function lens(x: number, y: number, reach: number, top: number, bottom: number, tilt = 0) {
  'worklet';
  const [left, right] = [x - reach, x + reach];
  const [above, below] = [y + (top * 4) / 3, y + (bottom * 4) / 3];
  // A flatter shape has sharper corners.
  const pinch = reach * 0.45 * Math.max(0, 1 - (bottom - top) / Math.max(1, reach));
  const [near, far] = [left + pinch, right - pinch];
  return (
    `M${left} ${y + tilt}C${near} ${above} ${far} ${above} ${right} ${y - tilt}` +
    `C${far} ${below} ${near} ${below} ${left} ${y + tilt}Z`
  );
}

function pair(apart: number, y: number, reach: number, top: number, bottom: number) {
  'worklet';
  return lens(MIDDLE - apart, y, reach, top, bottom) + lens(MIDDLE + apart, y, reach, top, bottom);
}

export function eyes({ upperLid, lowerLid }: Pose) {
  'worklet';
  return pair(EYES_APART, EYES_AT, 66, -upperLid, lowerLid);
}

export function pupils({ upperLid, lowerLid }: Pose) {
  'worklet';
  const size = Math.min(33, 0.36 * (upperLid + lowerLid));
  return pair(EYES_APART - 6, EYES_AT + (lowerLid - upperLid) / 2, size, -size, size);
}

export function brows({ innerBrow, outerBrow, doubt }: Pose) {
  'worklet';
  const [inner, outer, lift] = [118 + innerBrow, 118 + outerBrow, 50 * doubt];
  const arch = (inner + outer) / 2 - 16;
  return `M285 ${inner}Q225 ${arch} 165 ${outer}M415 ${inner - lift}Q475 ${arch - 1.4 * lift} 535 ${outer - lift}`;
}

export function mouth({ mouthAt, mouthWidth, upperLip, lowerLip, doubt }: Pose) {
  'worklet';
  return lens(MIDDLE, mouthAt, mouthWidth, upperLip, lowerLip, 16 * doubt);
}

export function tongue({ mouthAt, upperLip, lowerLip, blush }: Pose) {
  'worklet';
  const size = 0.2 * blush * (lowerLip - upperLip);
  return lens(MIDDLE, mouthAt + lowerLip - size - 8, 2 * size, -size, size);
}

export function cheeks({ blush }: Pose) {
  'worklet';
  return pair(218, 315, 46 * blush, -28 * blush, 28 * blush);
}

export function tears({ tears: size }: Pose) {
  'worklet';
  const drop = `c${70 * size} ${125 * size} ${-70 * size} ${125 * size} 0 0Z`;
  return `M175 285${drop}M525 285${drop}`;
}
