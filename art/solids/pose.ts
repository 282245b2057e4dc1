/** x to the right, y down as on a page, z towards the viewer. */
export type Vec = [x: number, y: number, z: number];
export type Pose = (point: Vec) => Vec;

export const at =
  (x: number, y: number, z = 0): Pose =>
  (point) => [point[0] + x, point[1] + y, point[2] + z];

export const sized =
  (x: number, y = x, z = x): Pose =>
  (point) => [point[0] * x, point[1] * y, point[2] * z];

const spun = (one: number, other: number, degrees: number) => {
  const turn = (degrees * Math.PI) / 180;
  return [
    one * Math.cos(turn) - other * Math.sin(turn),
    one * Math.sin(turn) + other * Math.cos(turn),
  ];
};

/** Turns something like a head: nodding, to the side, leaning. */
export const turned =
  (nod: number, aside = 0, lean = 0): Pose =>
  ([x, y, z]) => {
    const [y1, z1] = spun(y, z, -nod);
    const [z2, x1] = spun(z1, x, aside);
    const [x2, y2] = spun(x1, y1, lean);
    return [x2, y2, z2];
  };

/** Combines poses. The first one is applied first. */
export const posed =
  (...steps: Pose[]): Pose =>
  (point) =>
    steps.reduce((moved, step) => step(moved), point);

export const minus = (a: Vec, b: Vec): Vec => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const dot = (a: Vec, b: Vec): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const cross = (a: Vec, b: Vec): Vec => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const unit = (a: Vec): Vec => {
  const length = Math.hypot(...a) || 1;
  return [a[0] / length, a[1] / length, a[2] / length];
};
export const middle = (points: Vec[]): Vec =>
  [0, 1, 2].map((axis) => points.reduce((sum, p) => sum + p[axis], 0) / points.length) as Vec;
