/**
 * Splits a path into contours, counts for each one how many others surround it, and reverses those
 * whose direction doesn't suit that depth. Direction and containment are judged by the corners
 * alone, without the control points. It reads only absolute M, L, Q and Z, which the path has to
 * be limited to.
 */
type Point = [x: number, y: number];

interface Contour {
  start: Point;
  /** A curve has a control point. */
  segments: { control?: Point; to: Point }[];
}

/**
 * "0 0L4 0Q4 4 0 4Z" gives the matches "0 0", "L4 0" and "Q4 4 0 4". The first has no letter and
 * is the start.
 */
const read = (path: string): Contour[] =>
  path
    .split('M')
    .slice(1)
    .map((text) => {
      const [start, ...segments] = [...text.matchAll(/([LQ]?)([^LQZ]+)/g)].map(([, kind, list]) => {
        const [a, b, c, d] = list
          .trim()
          .split(/[\s,]+/)
          .map(Number);
        return kind === 'Q'
          ? { control: [a, b] as Point, to: [c, d] as Point }
          : { to: [a, b] as Point };
      });
      return { start: start.to, segments };
    });

const corners = ({ start, segments }: Contour) => [start, ...segments.map(({ to }) => to)];

/**
 * The sum is twice the signed area. As y grows downwards, it is positive for a clockwise contour:
 * the square 0 0, 4 0, 4 4, 0 4 gives 32.
 */
const isClockwise = (contour: Contour) => {
  const points = corners(contour);
  return (
    points.reduce((area, [x, y], i) => {
      const [nextX, nextY] = points[(i + 1) % points.length];
      return area + x * nextY - nextX * y;
    }, 0) > 0
  );
};

const holds = (outer: Contour, [x, y]: Point) => {
  const points = corners(outer);
  return points.reduce((inside, [ax, ay], i) => {
    const [bx, by] = points[(i + 1) % points.length];
    // Counts the edges to the right of the point; an odd number means inside. A level edge fails
    // the first test, so by - ay is never zero in the division.
    const crosses = ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax;
    return crosses ? !inside : inside;
  }, false);
};

/**
 * A to B by control p, then B to C by q, becomes C to B by q, then B to A by p.
 */
const reversed = ({ start, segments }: Contour): Contour => {
  const points = corners({ start, segments });
  return {
    start: points[points.length - 1],
    segments: segments.map((_, i) => ({
      control: segments[segments.length - 1 - i].control,
      to: points[points.length - 2 - i],
    })),
  };
};

const write = ({ start, segments }: Contour) =>
  `M${start.join(' ')}` +
  segments
    .map(({ control, to }) => (control ? `Q${[...control, ...to].join(' ')}` : `L${to.join(' ')}`))
    .join('') +
  'Z';

/** A font needs every outline clockwise, and every hole the other way. */
export function windHoles(path: string): string {
  const contours = read(path);
  return contours
    .map((contour) => {
      // The start stands for the whole contour, which holds as long as contours don't cross.
      const depth = contours.filter(
        (other) => other !== contour && holds(other, contour.start),
      ).length;
      // Depth 0 is an outline, 1 a hole, 2 an island within the hole, and so on, so even depths
      // must be clockwise.
      return write(isClockwise(contour) === (depth % 2 === 0) ? contour : reversed(contour));
    })
    .join('');
}
