/*
 * Builds hats from coloured triangles, in the coordinates of a head that reaches from -1 to 1 in
 * height. Rings are stacked into open tubes, one for each stretch of colour, and lumps and slabs
 * add the small parts. isCovered compares hair with fixed heights rather than with the finished
 * hat, so a hat that is moved up or down may need a new limit there.
 */
import { lump, ring, slab } from './solids';
import { between, moved, placed, posed, tube, type Face, type Vec } from './space';

/**
 * Hat is derived from this list and readLook checks names against it, so a new name also needs a
 * case in hat, which has no default.
 */
export const hats = ['top', 'wide', 'beanie', 'captain', 'hidden', 'crown'] as const;
export type Hat = (typeof hats)[number];

/** Rings around the head, each with its height and radius. */
const layers = (colour: string, ...sizes: (readonly [y: number, radius: number])[]) =>
  tube(
    sizes.map(([y, radius]) => ring(y, radius * 0.9, radius, -0.08, 14)),
    () => colour,
  );

/** A hat with its band, for a head that looks straight ahead. */
export function hat(kind: Hat, colour: string, ribbon: string): Face[] {
  switch (kind) {
    // The radii 0.8, 1.4, 1.4, 0.8 go out and back in, which gives the brim a top, a rim and an
    // underside. The last ring shrinks to 0.05 because a tube has no lid.
    case 'top':
      return [
        ...layers(colour, [0.58, 0.8], [0.56, 1.4], [0.5, 1.4], [0.5, 0.8]),
        ...layers(ribbon, [0.56, 0.93], [0.86, 0.92]),
        ...layers(colour, [0.86, 0.9], [1.95, 1.02], [1.97, 0.05]),
      ];
    case 'hidden':
      // A top hat, pulled down over the eyes.
      return moved(
        [
          ...layers(colour, [0.1, 0.8], [0.02, 1.75], [-0.08, 1.75], [0, 0.8]),
          ...layers(ribbon, [0.08, 1.04], [0.45, 1.03]),
          ...layers(colour, [0.45, 1], [1.75, 1.12], [1.78, 0.05]),
        ],
        posed({ nod: 0.12 }),
      );
    case 'wide':
      return [
        ...layers(colour, [0.62, 0.8], [0.46, 1.75], [0.4, 1.75], [0.5, 0.8]),
        ...layers(ribbon, [0.58, 0.94], [0.78, 0.92]),
        ...layers(colour, [0.78, 0.9], [1.22, 0.74], [1.14, 0.05]),
      ];
    case 'beanie':
      return [
        ...layers(ribbon, [0.42, 0.9], [0.4, 1], [0.7, 1]),
        ...layers(colour, [0.7, 0.96], [1.05, 0.8], [1.28, 0.42], [1.34, 0.03]),
        ...lump([0, 1.42, -0.08], 0.18, ribbon),
      ];
    case 'crown': {
      const [foot, tips] = [ring(0.82, 0.85, 0.94, -0.08, 12), ring(1.42, 0.98, 1.08, -0.08, 24)];
      const points = foot.flatMap((corner, index): Face[] => {
        const next = foot[(index + 1) % foot.length];
        // The tip stands above the middle of its side. For index 0 the foot corners are at 15 and
        // 45 degrees and tips 1 and 2 at 22.5 and 37.5, so both middles are at 30. For index 11
        // the second tip wraps round to 0.
        const tip = between(tips[2 * index + 1], tips[(2 * index + 2) % tips.length], 0.5);
        const ridge = between(corner, next, 0.5);
        const middle: Vec = [ridge[0] * 1.07, ridge[1], ridge[2] * 1.07];
        return [
          { corners: [corner, middle, tip], colour },
          { corners: [middle, next, tip], colour },
          ...lump(tip, 0.07, colour),
        ];
      });
      const jewels = ring(0.67, 0.86, 0.96, -0.08, 11).flatMap((at) => lump(at, 0.085, ribbon));
      return [...layers(colour, [0.5, 0.93], [0.84, 0.96]), ...points, ...jewels];
    }
    // The peak is drawn upright and tilted before it is placed, since posed turns around the
    // origin. Its lower edge, at y -0.42, swings forward by about 0.37.
    case 'captain': {
      const peak: [number, number][] = [
        [-0.6, 0],
        [0.6, 0],
        [0.42, -0.42],
        [-0.42, -0.42],
      ];
      return [
        ...layers(ribbon, [0.5, 0.94], [0.72, 0.96]),
        ...layers(colour, [0.72, 0.96], [1.02, 1.24], [1.14, 0.05]),
        ...moved(moved(slab(peak, 0.06, '#1A1A2E'), posed({ nod: -1.1 })), placed([0, 0.52, 0.72])),
        ...lump([0, 0.74, 0.92], 0.1, '#FFC33C'),
      ];
    }
  }
}

/** Whether hair would stick out through the hat. */
export const isCovered = (kind: Hat, { corners }: Face) =>
  corners.some(([, y]) => y >= (kind === 'hidden' ? 0.1 : 0.62));
