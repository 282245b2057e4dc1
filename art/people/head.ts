/*
 * Builds one half of a face and mirrors it at x = 0. The shared points are first shaped by jaw,
 * age and song, and skin, beard, brows and lashes are all hung on these shaped points, so they
 * follow when the face changes. Details lie slightly in front of the skin by small shifts in z.
 * Each helper adds its triangles to the same list, which is doubled at the very end.
 */
import { skinFaces, facePoints, type Part } from './faceMesh';
import { ring } from './solids';
import { add, type Face, type Vec } from './space';

export const beards = ['full', 'moustache', 'chin'] as const;
export type Beard = (typeof beards)[number];

export interface Features {
  skin: string;
  lips: string;
  brows: string;
  eyes: string;
  beard?: Beard;
  beardColour: string;
  /** From soft to sharp, 0 to 1. */
  jaw: number;
  age: number;
  /** How far the mouth is open while singing, 0 to 1. */
  song?: number;
}

/** Moves a point of the face, so that each face is different. */
function shaped(name: string, [x, y, z]: Vec, { jaw, age, song }: Features): Vec {
  // The first letter of a point's name is its group, so one rule can move several points, while a
  // full name moves just one.
  const place = name[0];
  // Make the skull a little smaller here, or it would stick out of the hair.
  if (place === 'T' || place === 'Z') return [x * 0.95, y * 0.97, z * 0.95];
  if (place === 'J') x *= 0.92 + 0.2 * jaw;
  // Widths are scaled, not shifted, so a point at x = 0 stays on the mirror line. With a jaw of
  // 0.5 the factor here is 1.25, and 1.02 in the line above.
  if (place === 'C') x *= 0.9 + 0.7 * jaw;
  if (name === 'N5') x *= 0.9 + 0.25 * jaw;
  // Both new values are worked out from the old ones. The shift in x shrinks from 0.055 at rest to
  // 0.015 at full song.
  if (name === 'L3') [x, y] = [x + 0.055 - 0.04 * (song ?? 0), y + 0.1];
  if (age > 55 && name === 'K5') z -= 0.05;
  if (age < 14) [x, y] = [x * 1.04, y < -0.2 ? y * 0.9 : y];
  const isBelowMouth = place === 'C' || ['L5', 'L6', 'L7'].includes(name);
  if (song && isBelowMouth) y -= 0.15 * song;
  // This point sinks about half as far as those below the mouth, 0.08 against 0.15 at full song,
  // which spreads the stretch over the jaw.
  if (song && name === 'J3') y -= 0.08 * song;
  return [x, y, z];
}

const LASHES = '#2A1A1E';

export function head(features: Features): Face[] {
  const { skin, lips, brows, eyes, beard, beardColour, jaw, age, song } = features;
  // A song of 0 still closes the eyes; only a missing song leaves them open.
  const areEyesClosed = song !== undefined;
  const own = Object.fromEntries(
    Object.entries(facePoints).map(([name, point]) => [name, shaped(name, point, features)]),
  );
  const half: Face[] = [];
  // The colour and the lookup of points can be swapped, so a beard reuses the triangles of the
  // skin with points that lie further out.
  const put = (parts: readonly Part[], colour: string, at = (name: string) => own[name]) =>
    parts.forEach((part) =>
      skinFaces[part].forEach(([a, b, c]) => half.push({ corners: [at(a), at(b), at(c)], colour })),
    );
  /** A line through points near the skin, with a thickness at each of them. */
  const stroke = (colour: string, ...line: [name: string, off: Vec, thick: number][]) => {
    const edges = line.map(([name, off, thick]) => {
      const below = add(own[name], off);
      return [below, add(below, [0, thick, 0])];
    });
    // Since the first edge is sliced off, index points at the edge before the current one. Three
    // points thus give two stretches of two triangles each.
    edges.slice(1).forEach(([end, aboveEnd], index) => {
      const [start, aboveStart] = edges[index];
      half.push({ corners: [start, end, aboveEnd], colour });
      half.push({ corners: [start, aboveEnd, aboveStart], colour });
    });
  };
  // The ring lies flat, so its z is used as y to make the disc face the viewer.
  const disc = (middle: Vec, radius: number, colour: string) => {
    const rim = ring(0, radius, radius * 1.05, 0, 6).map(([x, , y]) => add(middle, [x, y, 0]));
    rim.forEach((corner, index) =>
      half.push({ corners: [middle, corner, rim[(index + 1) % rim.length]], colour }),
    );
  };

  put(['brow', 'cheek', 'lip', 'jaw', 'skull'], skin);
  put(['lips'], lips);
  put(['mouth'], '#4A1020');
  put(['lids'], areEyesClosed ? skin : '#F6EFEA');

  const heavy = 0.045 + 0.035 * jaw;
  stroke(
    brows,
    ['B1', [0, -0.03, 0.03], heavy],
    ['B2', [0, -0.03, 0.03], heavy],
    ['B3', [-0.02, -0.02, 0.03], 0.015],
  );
  if (areEyesClosed) {
    stroke(
      LASHES,
      ['E1', [0.02, -0.02, 0.03], 0.015],
      ['E4', [0, 0, 0.03], 0.03],
      ['E3', [0.02, -0.01, 0.03], 0.02],
    );
  } else {
    const lash = 0.045 - 0.02 * jaw;
    stroke(
      LASHES,
      ['E1', [-0.01, -0.01, 0.03], 0.015],
      ['E2', [0, -0.022, 0.045], lash],
      ['E3', [0.03, 0, 0.03], lash],
    );
    // The iris hangs on a shaped point and so moves with the face. The pupil lies another 0.01 in
    // front, or the two discs would share a plane.
    const iris = add(own.E2, [0, -0.07, 0.025]);
    disc(iris, age < 14 ? 0.078 : 0.07, eyes);
    disc(add(iris, [0, 0, 0.01]), 0.036, '#120C14');
  }

  const onSkin = (name: string): Vec => {
    const [x, y, z] = own[name];
    // Points of these three groups only come forward; the others are also scaled away from the
    // middle of the head, so that the beard wraps around the jaw.
    return 'LNK'.includes(name[0]) ? [x, y, z + 0.03] : [x * 1.08, y * 1.07, z * 1.1 + 0.03];
  };
  if (beard === 'full') put(['jaw', 'lip', 'moustache'], beardColour, onSkin);
  if (beard === 'moustache') put(['lip', 'moustache'], beardColour, onSkin);
  if (beard === 'chin') put(['chin'], beardColour, onSkin);

  const mirrored = ([x, y, z]: Vec): Vec => [-x, y, z];
  // A point with x = 0 is its own mirror image, which is where the halves meet. The copy keeps the
  // order of its corners and therefore winds the other way round.
  return half.flatMap((face) => {
    const [a, b, c] = face.corners;
    return [face, { ...face, corners: [mirrored(a), mirrored(b), mirrored(c)] }];
  });
}
