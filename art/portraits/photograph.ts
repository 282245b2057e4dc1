import { between, type Face, type Vec } from '../people/space';
import { cross, dot, minus, unit } from '../solids/pose';
import { fromLinear, linear } from '../tools/colour';

export interface Lamp {
  from: Vec;
  colour: string;
  strength: number;
}

export interface Light {
  /** The only lamp that throws shadows. */
  key: Lamp;
  others: readonly Lamp[];
  ambient: Omit<Lamp, 'from'>;
}

export interface View {
  width: number;
  height: number;
  /** Pixels for each unit, and the position of the point 0, 0, 0. */
  scale: number;
  origin: readonly [x: number, y: number];
}

/** Each pixel is the average of this many by this many cells. */
const FINE = 3;
export const CAMERA = 14;

/**
 * For each cell of a grid, the nearest face and its distance. Grids are reused, because new memory
 * for each picture would take longer than drawing it.
 */
export class Grid {
  width = 0;
  height = 0;
  depths = new Float32Array(0);
  /** Valid only for cells with a finite depth. */
  owners = new Int32Array(0);

  clear(width: number, height: number) {
    [this.width, this.height] = [width, height];
    if (this.depths.length < width * height) {
      this.depths = new Float32Array(width * height);
      this.owners = new Int32Array(width * height);
    }
    this.depths.fill(-Infinity, 0, width * height);
  }

  add(corners: readonly Vec[], owner: number) {
    const { width, height, depths, owners } = this;
    const [a, b, c] = corners;
    const [bx, by, bz] = minus(b, a);
    const [cx, cy, cz] = minus(c, a);
    const area = bx * cy - by * cx;
    if (Math.abs(area) < 1e-9) return;
    const nearerRight = (bz * cy - cz * by) / area;
    const nearerDown = (cz * bx - bz * cx) / area;
    const top = Math.max(0, Math.ceil(Math.min(a[1], b[1], c[1]) - 0.5));
    const bottom = Math.min(height, Math.ceil(Math.max(a[1], b[1], c[1]) - 0.5));
    for (let row = top; row < bottom; row++) {
      const y = row + 0.5;
      let from = width;
      let to = 0;
      // A row crosses two sides of the triangle. This runs a million times for each picture.
      for (let side = 0; side < 3; side++) {
        const start = corners[side];
        const end = corners[side === 2 ? 0 : side + 1];
        if (start[1] <= y === end[1] <= y) continue;
        const x = start[0] + ((y - start[1]) * (end[0] - start[0])) / (end[1] - start[1]);
        if (x < from) from = x;
        if (x > to) to = x;
      }
      const left = Math.max(0, Math.ceil(from - 0.5));
      const last = row * width + Math.min(width, Math.ceil(to - 0.5));
      let depth = a[2] + (left + 0.5 - a[0]) * nearerRight + (y - a[1]) * nearerDown;
      for (let cell = row * width + left; cell < last; cell++) {
        if (depth > depths[cell]) {
          depths[cell] = depth;
          owners[cell] = owner;
        }
        depth += nearerRight;
      }
    }
  }
}

const lit = new Grid();
const grid = new Grid();

const middleOf = ([a, b, c]: Face['corners']) => between(between(a, b, 0.5), c, 1 / 3);

const SHADOW_CELLS = 320;
const SHADOW_UNITS = 14;

/** Returns how much of a face gets light from the key lamp, from 0 to 1. */
function shadowsOf(faces: readonly Face[], from: Vec): (face: Face) => number {
  const towards = unit(from);
  const side = unit(cross([0, 1, 0], towards));
  const up = cross(towards, side);
  const cells = SHADOW_CELLS / SHADOW_UNITS;
  // The grid reaches further down, because most of a person is below the head.
  const fromLamp = (point: Vec): Vec => [
    (dot(point, side) + SHADOW_UNITS / 2) * cells,
    (dot(point, up) + SHADOW_UNITS * 0.64) * cells,
    dot(point, towards),
  ];
  lit.clear(SHADOW_CELLS, SHADOW_CELLS);
  faces.forEach(({ corners }, index) => lit.add(corners.map(fromLamp), index));
  return ({ corners }) => {
    const middle = middleOf(corners);
    const points = [middle, ...corners.map((corner) => between(middle, corner, 0.6))];
    const reached = points.filter((point) => {
      const [x, y, depth] = fromLamp(point);
      const nearest = lit.depths[Math.floor(y) * SHADOW_CELLS + Math.floor(x)];
      return !(nearest > depth + 0.09);
    });
    return reached.length / points.length;
  };
}

/** Returns the colour of a face under the lamps, as three bytes. */
export function painter(faces: readonly Face[], { key, others, ambient }: Light) {
  const litPart = shadowsOf(faces, key.from);
  const lamps = [key, ...others].map(({ from, colour, strength }) => ({
    from: unit(from),
    colour: linear(colour).map((value) => value * strength),
  }));
  const everywhere = linear(ambient.colour).map((value) => value * ambient.strength);
  const known = new Map<string, readonly number[]>();
  return (face: Face): number[] => {
    if (!known.has(face.colour)) known.set(face.colour, linear(face.colour));
    const [a, b, c] = face.corners;
    const normal = unit(cross(minus(b, a), minus(c, a)));
    const facing = normal[2] < 0 ? -1 : 1;
    const reaches = lamps.map(({ from }, lamp) => {
      const reach = Math.max(0, facing * dot(normal, from));
      return reach && lamp === 0 ? reach * litPart(face) : reach;
    });
    return known.get(face.colour)!.map((own, channel) => {
      const light = lamps.reduce(
        (sum, { colour }, lamp) => sum + colour[channel] * reaches[lamp],
        everywhere[channel],
      );
      return Math.round(255 * fromLinear(Math.min(1, own * light)));
    });
  };
}

/** The part of the view that contains the points, in whole pixels. */
function frameOf(points: readonly Vec[], view: View) {
  let [left, top, right, bottom] = [view.width - 1, view.height - 1, 1, 1];
  for (const [x, y] of points) {
    left = Math.min(left, Math.floor(x));
    right = Math.max(right, Math.ceil(x));
    top = Math.min(top, Math.floor(y));
    bottom = Math.max(bottom, Math.ceil(y));
  }
  [left, top] = [Math.max(0, left), Math.max(0, top)];
  const [width, height] = [Math.min(view.width, right) - left, Math.min(view.height, bottom) - top];
  return { left, top, width, height };
}

/** Flat faces under coloured lamps, as a layer to lay over a picture. */
export function photograph(faces: readonly Face[], light: Light, view: View) {
  const onPicture = ([x, y, z]: Vec): Vec => {
    const scale = (view.scale * CAMERA) / (CAMERA - z);
    return [view.origin[0] + x * scale, view.origin[1] - y * scale, z];
  };
  const seen = faces.map(({ corners }) => corners.map(onPicture));
  const { left, top, width, height } = frameOf(seen.flat(), view);
  grid.clear(width * FINE, height * FINE);
  seen.forEach((corners, index) =>
    grid.add(
      corners.map(([x, y, z]): Vec => [(x - left) * FINE, (y - top) * FINE, z]),
      index,
    ),
  );
  const paint = painter(faces, light);
  const colours = new Uint8Array(faces.flatMap(paint));

  const pixels = Buffer.alloc(width * height * 4);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      let red = 0;
      let green = 0;
      let blue = 0;
      let count = 0;
      for (let row = y * FINE; row < (y + 1) * FINE; row++) {
        const first = row * grid.width + x * FINE;
        for (let cell = first; cell < first + FINE; cell++) {
          if (grid.depths[cell] === -Infinity) continue;
          const colour = grid.owners[cell] * 3;
          red += colours[colour];
          green += colours[colour + 1];
          blue += colours[colour + 2];
          count++;
        }
      }
      if (!count) continue;
      const at = (y * width + x) * 4;
      pixels[at] = red / count;
      pixels[at + 1] = green / count;
      pixels[at + 2] = blue / count;
      pixels[at + 3] = (255 * count) / (FINE * FINE);
    }
  }
  return { input: pixels, raw: { width, height, channels: 4 as const }, left, top };
}
