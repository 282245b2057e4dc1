export type Point = readonly [x: number, y: number];

/** The same numbers for the same name, so that a picture is the same at each start. */
export function chanceOf(name: string): () => number {
  let state = 2166136261;
  for (const char of name) state = Math.imul(state ^ char.charCodeAt(0), 16777619);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

/** A colour part of the way to another one. */
export function blend(from: string, to: string, part: number): string {
  const channel = (color: string, at: number) => parseInt(color.slice(at, at + 2), 16);
  const mixed = [1, 3, 5].map((at) =>
    Math.round(channel(from, at) + (channel(to, at) - channel(from, at)) * part),
  );
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

/** Lighter with a positive amount, darker with a negative one. */
export const shade = (color: string, amount: number) =>
  blend(color, amount > 0 ? '#ffffff' : '#0E1340', Math.min(1, Math.abs(amount)));

/** The thin line in its own colour closes the seams between neighbours. */
export function polygon(points: readonly Point[], fill: string): string {
  const path = points.map(([x, y]) => `${x.toFixed(3)},${y.toFixed(3)}`).join(' ');
  return `<polygon points="${path}" fill="${fill}" stroke="${fill}" stroke-width=".006" stroke-linejoin="round"/>`;
}

const between = (a: Point, b: Point, part: number): Point => [
  a[0] + (b[0] - a[0]) * part,
  a[1] + (b[1] - a[1]) * part,
];

/** A body of flat triangles around its middle, lit from the upper left. */
export function faceted(
  outline: readonly Point[],
  middle: Point,
  color: string,
  depth: number,
  chance: () => number,
): string {
  const light = ([x, y]: Point) => {
    const [dx, dy] = [x - middle[0], y - middle[1]];
    const length = Math.hypot(dx, dy) || 1;
    return (-0.75 * dx - 0.65 * dy) / length;
  };
  const triangle = (...corners: [Point, Point, Point]) => {
    const center = [0, 1].map((axis) =>
      corners.reduce((sum, corner) => sum + corner[axis as 0 | 1] / 3, 0),
    ) as unknown as Point;
    return polygon(corners, shade(color, depth * (light(center) + (chance() - 0.5) * 0.5)));
  };
  return outline
    .map((corner, index) => {
      const next = outline[(index + 1) % outline.length]!;
      const [inner, innerNext] = [between(corner, middle, 0.5), between(next, middle, 0.5)];
      return (
        triangle(corner, next, inner) +
        triangle(next, innerNext, inner) +
        triangle(inner, innerNext, middle)
      );
    })
    .join('');
}

/** A wall of flat triangles that runs from one colour at the top to another one at the bottom. */
export function wall(
  width: number,
  height: number,
  size: number,
  [top, bottom]: readonly [string, string],
  chance: () => number,
): string {
  const columns = Math.ceil(width / size) + 1;
  const rows = Math.ceil(height / size) + 1;
  const corners = Array.from({ length: rows + 1 }, (_, row) =>
    Array.from({ length: columns + 1 }, (_, column): Point => [
      (column - 0.5 + (chance() - 0.5) * 0.6) * size,
      (row - 0.5 + (chance() - 0.5) * 0.6) * size,
    ]),
  );
  const at = (row: number, column: number) => corners[row]![column]!;
  const pieces: string[] = [];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [a, b, c, d] = [
        at(row, column),
        at(row, column + 1),
        at(row + 1, column + 1),
        at(row + 1, column),
      ];
      const halves =
        chance() < 0.5
          ? [
              [a, b, c],
              [a, c, d],
            ]
          : [
              [a, b, d],
              [b, c, d],
            ];
      for (const half of halves) {
        const depth = half.reduce((sum, corner) => sum + corner[1] / 3, 0) / height;
        const base = blend(top, bottom, Math.min(1, Math.max(0, depth)));
        pieces.push(polygon(half, shade(base, (chance() - 0.5) * 0.16)));
      }
    }
  }
  return pieces.join('');
}
