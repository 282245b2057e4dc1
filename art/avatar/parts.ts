import { tinted } from '../brand/palette';
import { arm, neck, torso } from '../people/body';
import { dressed, type Clothes } from '../people/clothes';
import { glasses } from '../people/glasses';
import { hair, type Cut } from '../people/hair';
import { hat, type Hat } from '../people/hats';
import { head, type Beard } from '../people/head';
import { between, moved, placed, type Face, type Vec } from '../people/space';
import { chanceOf } from '../tools/random';
import type { Layer } from './layer';

/**
 * The faces of each layer of an avatar. They use the artists' heads and things, which look straight
 * ahead.
 */

export type Part = Omit<Layer, 'colour'>;

const SHOULDERS = 1.4;
const SKIN = '#f0bfa0';
const WHITE = '#F4F1F6';

const onNeck = (faces: Face[]) => moved(faces, placed([0, -0.2, 0]));

const grown = (faces: Face[], from: Vec, factor: number) =>
  moved(faces, (point) => between(from, point, factor));

const faceOf = (skin: string, beard?: Beard, beardColour = skin) =>
  onNeck(
    head({
      skin,
      lips: '#B8304C70',
      brows: '#3A2320d0',
      eyes: '#5A3A22',
      jaw: 0.4,
      age: 30,
      beard,
      beardColour,
    }),
  );

function trunk(cloth: (middle: Vec) => string, sleeve: string): Face[] {
  const hanging = (side: 1 | -1) => {
    const elbow: Vec = [side * (SHOULDERS + 0.2), -3.7, -0.1];
    return arm(
      SHOULDERS,
      side,
      { elbow, hand: [elbow[0], -5.2, 0] },
      { sleeve, forearm: sleeve },
      sleeve,
    );
  };
  return [...torso(SHOULDERS, cloth), ...hanging(1), ...hanging(-1)];
}

const bare = (skin: string) => [...faceOf(skin), ...neck(skin), ...trunk(() => skin, skin)];

/**
 * Each band of the torso has one colour. Seen this close, a neckline of triangles would look torn.
 */
const BANDS = [-1.3, -1.43, -1.6, -1.86, -2.25, -2.6];
function bandOf(y: number): number {
  const below = BANDS.findIndex((edge) => edge <= y);
  return below > 0 ? (BANDS[below - 1] + BANDS[below]) / 2 : y;
}

/** The clothes are a little larger than the body, so that no skin shows at their edge. */
function worn(garment: Clothes['garment'], colour: string): Face[] {
  const second = garment === 'glitter' ? tinted(colour, 0.6) : WHITE;
  const outfit = dressed({ garment, colour, second }, SKIN, SHOULDERS, chanceOf(garment));
  const cloth = ([x, y, z]: Vec) => {
    if (garment === 'dress') return y > BANDS[3] ? SKIN : colour;
    if (garment === 'stripes') return Math.floor(-bandOf(y) * 2.6) % 2 ? second : colour;
    return outfit.cloth([x, bandOf(y), z]);
  };
  const faces = [...trunk(cloth, garment === 'vest' ? second : colour), ...outfit.details];
  return grown(faces, [0, -2.6, -0.1], 1.02);
}

const isSkin = ({ colour }: Face) => colour === SKIN;

const body = (): Part => ({ faces: bare });

const clothes = (garment: Clothes['garment']): Part => ({
  faces: (colour) => worn(garment, colour).filter((face) => !isSkin(face)),
  around: [...faceOf(SKIN), ...neck(SKIN), ...worn(garment, WHITE).filter(isSkin)],
});

/** Stretches or flattens whatever is above a height. */
const stretched = (faces: Face[], above: number, factor: number) =>
  moved(faces, ([x, y, z]) => [x, y > above ? above + (y - above) * factor : y, z]);

/*
 * A layer doesn't know what else is worn, so every hat must cover every haircut: high haircuts are
 * pressed down, and low hats are made higher.
 */
const HAIR_HEIGHTS: Partial<Record<Cut, number>> = { bun: 0.72, buns: 0.7, crest: 0.85, afro: 0.9 };
const HAT_HEIGHTS: Partial<Record<Hat, number>> = {
  top: 0.66,
  beanie: 1.3,
  wide: 1.8,
  captain: 2.1,
};

const locks = (cut: Cut, colour: string) =>
  onNeck(stretched(hair(cut, colour, chanceOf(`avatar ${cut}`)), 0.75, HAIR_HEIGHTS[cut] ?? 1));

/**
 * Ends where the highest collar begins. With a lower collar, the hair of the layer behind fills the
 * gap.
 */
const frontHair = (cut: Cut): Part => ({
  faces: (colour) => locks(cut, colour),
  around: [...bare(SKIN), ...worn('knit', WHITE), ...worn('shirt', WHITE)],
});

const backHair = (cut: Cut): Part => ({
  faces: (colour) => locks(cut, colour).filter(({ corners }) => corners.some(([, y]) => y < -0.4)),
  around: grown(faceOf(SKIN), [0, -0.2, 0], 0.9),
});

const beard = (kind: Beard): Part => ({
  faces: (colour) => faceOf(SKIN, kind, colour).filter((face) => face.colour === colour),
  around: bare(SKIN),
});

const eyewear = (areDark: boolean, height = 1): Part => ({
  faces: (colour) => onNeck(moved(glasses(areDark, colour), ([x, y, z]) => [x, y * height, z])),
  around: bare(SKIN),
});

/**
 * The hat is a little wider than an artist's, because all hair must fit under it, and low enough
 * for the round picture.
 */
const headwear = (kind: Hat, ribbon: string): Part => ({
  faces: (colour) =>
    onNeck(
      moved(stretched(hat(kind, colour, ribbon), 0.86, HAT_HEIGHTS[kind] ?? 1), ([x, y, z]) => [
        x * (kind === 'crown' ? 0.96 : 1.05),
        y,
        z,
      ]),
    ),
  around: [
    ...bare(SKIN),
    ...locks('crop', SKIN).filter(
      (face) => kind === 'crown' || face.corners.every(([, y]) => y < 0.45),
    ),
  ],
});

export const parts = { body, clothes, frontHair, backHair, beard, eyewear, headwear };

type Parts = typeof parts;

/** The name of a part and its parameters, which can be sent to a thread. */
export type PartOrder = { [Name in keyof Parts]: [Name, ...Parameters<Parts[Name]>] }[keyof Parts];
