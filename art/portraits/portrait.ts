/*
 * Turns an act into a finished picture from layers: an SVG background, the people as flat faces
 * under lamps, and a crowd in front when the framing is on stage. The framing sets the picture's
 * shape and where and how large the heads are, and the number of members picks the formation. One
 * source of chance, made from the act's name and the framing, goes to the poses, then the
 * background, then the crowd, so keep that order if pictures must stay the same.
 */
import sharp, { type Sharp } from 'sharp';
import { groups } from '../brand/palette';
import { figure } from '../people/figure';
import { bounceAt, dancing, poseOf } from '../people/poses';
import { add, moved, placed, type Vec } from '../people/space';
import { drawing } from '../tools/drawing';
import { chanceOf } from '../tools/random';
import type { Act } from './acts';
import { crowd } from './crowd';
import { photograph, type Light } from './photograph';
import { show, studio } from './stage';

interface View {
  /** Width divided by height. */
  ratio: number;
  /**
   * Half the height of a head, and the position of the head, as parts of the picture's height and
   * width.
   */
  head: number;
  at: readonly [x: number, y: number];
  isOnStage?: boolean;
}

/**
 * `satisfies` checks each entry against View but keeps the exact keys, from which Framing is made.
 */
const views = {
  square: { ratio: 1, head: 0.25, at: [0.5, 0.5] },
  card: { ratio: 5 / 7, head: 0.168, at: [0.5, 0.38] },
  collectible: { ratio: 640 / 700, head: 0.19, at: [0.5, 0.44] },
  rect: { ratio: 3 / 2, head: 0.175, at: [0.5, 0.42] },
  live: { ratio: 3 / 2, head: 0.118, at: [0.5, 0.4], isOnStage: true },
  cover: { ratio: 5 / 7, head: 0.135, at: [0.5, 0.36], isOnStage: true },
  clip: { ratio: 2, head: 0.155, at: [0.5, 0.44], isOnStage: true },
} satisfies Record<string, View>;
export type Framing = keyof typeof views;

/** The places of a group's members, and how much smaller they are. */
const FORMATIONS: readonly { size: number; places: readonly Vec[] }[] = [
  { size: 1, places: [[0, 0, 0]] },
  {
    size: 0.76,
    places: [
      [-1.22, -0.1, 0.2],
      [1.22, 0.1, -0.2],
    ],
  },
  {
    size: 0.7,
    places: [
      [0, -0.35, 0.9],
      [-1.75, 0.2, -0.8],
      [1.75, 0.2, -0.8],
    ],
  },
  {
    size: 0.62,
    places: [
      [-0.95, -0.5, 1],
      [1.25, -0.5, 0.9],
      [-2.25, 0.6, -0.9],
      [0.2, 1.05, -1.4],
    ],
  },
  {
    size: 0.6,
    places: [
      [0, -0.7, 1.3],
      [-1.95, -0.25, 0.2],
      [1.95, -0.25, 0.2],
      [-1.05, 1.15, -1.4],
      [1.05, 1.15, -1.4],
    ],
  },
];

/**
 * In both cases the key lamp shines from the upper left in front, the group's own colour from the
 * right and the next group's from the left. On stage the ambient light is weaker and the coloured
 * lamps stronger.
 */
function lightOf(group: number, isOnStage: boolean): Light {
  // The next group stays within 1 to 7: group 3 gets 4, group 7 goes back to 1, and group 0 also
  // gets 1.
  const [own, next] = [groups[group].light, groups[(group % 7) + 1].light];
  return isOnStage
    ? {
        key: { from: [-0.7, 0.8, 0.9], colour: '#fff0dd', strength: 0.8 },
        others: [
          { from: [1, 0.15, -0.1], colour: own, strength: 0.9 },
          { from: [-1, 0.3, -0.45], colour: next, strength: 1 },
        ],
        ambient: { colour: '#c08ab8', strength: 0.2 },
      }
    : {
        key: { from: [-0.7, 0.8, 0.9], colour: '#fff0dd', strength: 0.92 },
        others: [
          { from: [1, 0.15, -0.35], colour: own, strength: 0.6 },
          { from: [-1, 0.3, -0.45], colour: next, strength: 0.6 },
        ],
        ambient: { colour: '#e8b4c4', strength: 0.32 },
      };
}

/**
 * Draws an act, `width` pixels wide. The same people are recognisable in every framing. `time`, in
 * seconds, is for moving pictures.
 */
export function portrait(act: Act, framing: Framing, width: number, time?: number): Sharp {
  const { ratio, head, at, isOnStage = false }: View = views[framing];
  const { name, members, group, design } = act;
  const height = Math.round(width / ratio);
  // A card 500 pixels wide is 700 high, so its head is at 250, 266.
  const origin: [number, number] = [at[0] * width, at[1] * height];
  const chance = chanceOf(`${name} ${framing}`);

  // Formations exist for one to five members. With none or six the lookup gives undefined and this
  // line throws.
  const { size, places } = FORMATIONS[members.length - 1];
  const faces = members.flatMap((look, index) => {
    const pose = poseOf(look, places[index], isOnStage && index === 0, chance);
    // This chance depends on the name and the member's index, not on the framing, which is what
    // keeps a person the same in each picture.
    const person = figure(
      look,
      time === undefined ? pose : dancing(pose, time),
      chanceOf(`${name} ${index}`),
    );
    return moved(person, placed(add(places[index], [0, 0.07 * bounceAt(time), 0])));
  });
  // One unit is half a head. A square picture 400 wide with two members gets 0.25 * 0.76 * 400 =
  // 76 pixels a unit.
  const view = { width, height, scale: head * size * height, origin };
  const people = photograph(faces, lightOf(group, isOnStage), view);

  const svg = (content: string) => Buffer.from(drawing([width, height], width, content));
  const stage = { width, height, head: origin, group, design, time };
  const behind = (isOnStage ? show : studio)(stage, chance);
  const inFront = isOnStage ? [{ input: svg(crowd(width, height, chance, time)) }] : [];
  return sharp(svg(behind)).composite([people, ...inFront]);
}
