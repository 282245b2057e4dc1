import type { Face, Vec } from '../people/space';
import { CAMERA, Grid, painter, type Light } from '../portraits/photograph';
import { toneOf } from '../tools/colour';
import { outlines } from './outlines';

/** All layers are drawn on the same square, which shows head and shoulders. Its side in cells. */
const SIDE = 900;
const UNIT = SIDE / 3.85;
const HEAD_AT = 0.435 * SIDE;

/**
 * Each thing is built twice, in these colours. Faces that change with them take the colour that the
 * viewer chooses; all others keep their own.
 */
const PROBES = ['#808080', '#a04040'];
const PLAIN = toneOf(PROBES[0]).light;

const light: Light = {
  key: { from: [-0.6, 0.65, 1], colour: '#ffffff', strength: 0.98 },
  others: [{ from: [1, 0, 0.35], colour: '#ffffff', strength: 0.2 }],
  ambient: { colour: '#ffffff', strength: 0.34 },
};

/** The shade of a facet is a number of steps towards white or black, each this large. */
const STEP = 0.035;
const STEPS = 16;

const grid = new Grid();
const EMPTY = -Infinity;

const onSquare = ([x, y, z]: Vec): Vec => {
  const scale = (UNIT * CAMERA) / (CAMERA - z);
  return [SIDE / 2 + x * scale, HEAD_AT - y * scale, z];
};

export interface Layer {
  /**
   * Builds the thing in a colour. Some faces may have a colour of their own; with eight digits it
   * is partly transparent, and the viewer's colour shows through.
   */
  faces: (colour: string) => Face[];
  /** Things of other layers that hide parts of it or throw shadows on it. */
  around?: Face[];
  /** Its colour until the viewer chooses one. */
  colour: string;
}

/**
 * The front view of a thing as an SVG with few paths: its whole shape without a colour of its own,
 * the parts that keep their colour, and transparent black and white for the facets.
 */
export function layerSvg({ faces: build, around = [], colour }: Layer): string {
  const [faces, other] = PROBES.map(build);
  const all = [...faces, ...around];
  grid.clear(SIDE, SIDE);
  all.forEach(({ corners }, index) => grid.add(corners.map(onSquare), index));

  const isTinted = (index: number) => faces[index].colour !== other[index].colour;
  const kept = [...new Set(faces.filter((_, index) => !isTinted(index)).map((one) => one.colour))];
  const paint = painter(all, light);
  const shades = faces.map((face, index) => {
    const [lit] = paint({ ...face, colour: PROBES[0] });
    const own = isTinted(index) ? toneOf(face.colour).light / PLAIN : 1;
    const steps = Math.round(((lit / 0x80) * own - 1) / STEP);
    return Math.max(-STEPS, Math.min(STEPS, steps));
  });

  /**
   * Outlines what is visible. Faces with the same mark share an outline, and those with the mark 0
   * get none.
   */
  const traced = (markOf: (face: Face, index: number) => number) => {
    const byFace = faces.map(markOf);
    const marks = new Uint8Array(SIDE * SIDE);
    for (let cell = 0; cell < marks.length; cell++) {
      const owner = grid.owners[cell];
      if (grid.depths[cell] > EMPTY && owner < byFace.length) marks[cell] = byFace[owner];
    }
    return [...outlines(marks, SIDE)].filter(([, path]) => path);
  };
  const thin = (fill: string, opacity: number) =>
    `fill="${fill}" fill-opacity="${Number(opacity.toFixed(3))}"`;

  const shape = traced(() => 1).map(([, path]) => `<path d="${path}"/>`);
  const parts = traced((face, index) => (isTinted(index) ? 0 : 1 + kept.indexOf(face.colour))).map(
    ([mark, path]) => {
      const own = kept[mark - 1];
      return `<path ${thin(own.slice(0, 7), parseInt(own.slice(7) || 'ff', 16) / 255)} d="${path}"/>`;
    },
  );
  const facets = traced((_, index) => shades[index] && shades[index] + STEPS + 1).map(
    ([mark, path]) => {
      const shade = (mark - STEPS - 1) * STEP;
      return `<path ${shade < 0 ? thin('#000', -shade) : thin('#fff', shade)} d="${path}"/>`;
    },
  );
  const content = [...shape, ...parts, ...facets].join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${SIDE} ${SIDE}" fill="${colour}">${content}</svg>`;
}
