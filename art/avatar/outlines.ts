import type { Point } from '../brand/heart';

/** How far an outline may leave the cells' edges, in cells. */
const TOLERANCE = 1.05;
/** An area with fewer cells than this is left out. */
const SPECK = 8;

/** The line without those points that hardly change it. */
function straightened(line: Point[]): Point[] {
  const [[x0, y0], [x1, y1]] = [line[0], line[line.length - 1]];
  const length = Math.hypot(x1 - x0, y1 - y0);
  let [farthest, distance] = [0, TOLERANCE];
  line.forEach(([x, y], index) => {
    const off = length
      ? Math.abs((x - x0) * (y1 - y0) - (y - y0) * (x1 - x0)) / length
      : Math.hypot(x - x0, y - y0);
    if (off > distance) [farthest, distance] = [index, off];
  });
  if (!farthest) return [line[0]];
  return [...straightened(line.slice(0, farthest + 1)), ...straightened(line.slice(farthest))];
}

const areaOf = (corners: Point[]) =>
  corners.reduce((sum, [x, y], index) => {
    const [nextX, nextY] = corners[(index + 1) % corners.length];
    return sum + (x * nextY - nextX * y) / 2;
  }, 0);

const written = (corners: Point[]) =>
  corners
    .map(([x, y], index) => {
      if (!index) return `M${x} ${y}l`;
      return `${index > 1 ? ' ' : ''}${x - corners[index - 1][0]} ${y - corners[index - 1][1]}`;
    })
    .join('')
    .replaceAll(' -', '-') + 'z';

/** Steps along the edges of the cells, by the corner where they start. */
type Steps = Map<number, number[]>;

function pathOf(steps: Steps, corners: number): string {
  let path = '';
  for (const [start, onward] of steps) {
    while (onward.length) {
      const loop = [start];
      do loop.push(steps.get(loop[loop.length - 1])!.pop()!);
      while (loop[loop.length - 1] !== start);
      const shape = straightened(loop.map((at): Point => [at % corners, Math.floor(at / corners)]));
      if (Math.abs(areaOf(shape)) >= SPECK) path += written(shape);
    }
  }
  return path;
}

/** For each mark above 0, the SVG path around the cells that have it. The cells are a square. */
export function outlines(marks: Uint8Array, side: number): Map<number, string> {
  const corners = side + 1;
  const found = new Map<number, Steps>();
  const step = (mark: number, from: number, to: number) => {
    if (!mark) return;
    const steps: Steps = found.get(mark) ?? new Map();
    found.set(mark, steps.set(from, [...(steps.get(from) ?? []), to]));
  };
  const at = (x: number, y: number) =>
    x < 0 || y < 0 || x === side || y === side ? 0 : marks[y * side + x];

  // Clockwise around an area, which is the other way around a hole in it.
  for (let y = 0; y <= side; y++) {
    for (let x = 0; x <= side; x++) {
      const here = at(x, y);
      const above = at(x, y - 1);
      const left = at(x - 1, y);
      const corner = y * corners + x;
      if (here !== above) {
        step(here, corner, corner + 1);
        step(above, corner + 1, corner);
      }
      if (here !== left) {
        step(here, corner + corners, corner);
        step(left, corner, corner + corners);
      }
    }
  }
  return new Map([...found].map(([mark, steps]) => [mark, pathOf(steps, corners)]));
}
