import { lump, ring, slab } from './solids';
import { moved, placed, posed, tube, type Face } from './space';

export const hats = ['top', 'wide', 'beanie', 'captain', 'hidden'] as const;
export type Hat = (typeof hats)[number];

/** Rings around the head, from height and radius. */
const layers = (colour: string, ...sizes: (readonly [y: number, radius: number])[]) =>
  tube(
    sizes.map(([y, radius]) => ring(y, radius * 0.9, radius, -0.08, 14)),
    () => colour,
  );

/** A hat with its band, on a head that looks straight ahead. */
export function hat(kind: Hat, colour: string, ribbon: string): Face[] {
  switch (kind) {
    case 'top':
      return [
        ...layers(colour, [0.58, 0.8], [0.56, 1.4], [0.5, 1.4], [0.5, 0.8]),
        ...layers(ribbon, [0.56, 0.93], [0.86, 0.92]),
        ...layers(colour, [0.86, 0.9], [1.95, 1.02], [1.97, 0.05]),
      ];
    case 'hidden':
      // A top hat that is pulled down over the eyes.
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

/** Hair that would stick out through the hat. */
export const isCovered = (kind: Hat, { corners }: Face) =>
  corners.some(([, y]) => y >= (kind === 'hidden' ? 0.1 : 0.62));
