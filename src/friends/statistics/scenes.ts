/*
 * Describes three scenes as plain data: polygons with a fill and, for those that move, a list of
 * poses over a progress from 0 to 1. Small builders turn texts of corners and start times into
 * shapes, and the scenes join them from back to front. This happens once, when the module loads;
 * `posed` then works out the corners for a given progress. Coordinates are in the units of the
 * scene's own width and height.
 */
import { HEART_HEIGHT, HEART_WIDTH, heartTriangles } from '@/assets/heartTriangles';
import { range } from '@/core/values/numbers';
import { baseColors, themes } from '@/ui/colorStyles';
import type { Move, Point, Scene, Shape } from './shapes';

/** The three small animations of the statistics. */

const outline = (text: string): Point[] =>
  text.split(' ').map((pair) => pair.split(',').map(Number) as Point);

/**
 * The default rounding makes a shape slightly larger, so facets that share an edge overlap a
 * little.
 */
const shape = (text: string, fill: string, round = 0.3, move?: Move): Shape => ({
  points: outline(text),
  fill,
  round,
  move,
});

/** A star with four points. */
const sparkle = ([x, y]: Point, size: number): Point[] =>
  range(0, 7).map((corner) => {
    // Even corners are the tips and odd ones the notches between them. With a size of 10, corner 0
    // lies 10 to the right of the centre, and corner 1 lies 3 away on the diagonal.
    const reach = corner % 2 ? size * 0.3 : size;
    return [
      x + reach * Math.cos((corner * Math.PI) / 4),
      y + reach * Math.sin((corner * Math.PI) / 4),
    ];
  });

/**
 * The values are clamped, so the star has no size before `start` or after `start + 0.4`. A start
 * above 0.6 would cut off its end.
 */
const twinkle = (pivot: Point, size: number, start: number): Shape => ({
  points: sparkle(pivot, size),
  fill: baseColors.lightorange,
  move: { pivot, at: [start, start + 0.2, start + 0.4], scale: [0, 1, 0], degrees: [-40, 0, 40] },
});

const SKIN = ['#d9936a', '#e7ab86', '#f2c4a0'];

/**
 * The four shapes share one `move`, which keeps them together as a single card.
 */
function card(group: number, place: number): Shape[] {
  const { main, light } = themes[group];
  // Place 2 is the middle card and stays upright. Place 0 turns from -8 degrees through -46 back
  // to -42, and place 4 mirrors it. The pivot lies below the cards, so they spread like a fan.
  const degrees = [4, 7, 20, 23, 21].map((step) => step * (place - 2));
  const move: Move = { pivot: [65, 78], at: [0, 0.08, 0.26, 0.35, 0.43], degrees };
  return [
    shape('50,18 80,18 80,64 50,64', 'white', 4, move),
    shape('50.5,18.5 79.5,18.5 79.5,63.5 50.5,63.5', main, 2, move),
    shape('50.5,18.5 79.5,18.5 50.5,52', light, 2, move),
    shape('65,47 56,37 57,32 62,31 65,34 68,31 73,32 74,37', 'white', 0.5, move),
  ];
}

export const cardsInHand: Scene = {
  width: 130,
  height: 100,
  shapes: [
    shape('56,58 82,60 86,74 78,88 60,88 52,74', SKIN[0], 3),
    ...[2, 3, 7, 5, 4].flatMap(card),
    shape('53,70 64,72 84,72 77,88 60,88', SKIN[1], 3),
    shape('54,72 60,58 67,53 69,56 65,66 68,78 60,87', SKIN[2], 3),
    shape('56,90 81,90 83,100 54,100', baseColors.blue, 1.5),
    shape('56,90 70,90 54,100', baseColors.lightblue, 1.5),
    twinkle([16, 18], 8, 0.36),
    twinkle([116, 22], 7, 0.48),
    twinkle([104, 80], 6, 0.6),
  ],
};

const MIDDLE: Point = [65, 50];
/**
 * One factor for both axes keeps the proportions. The heart becomes 76 wide, which leaves 27 on
 * either side.
 */
const HEART_SCALE = 76 / HEART_WIDTH;
const heartShades = themes[5].heart ?? [];

/** One triangle of the heart. The heart contracts, flies apart, and is whole again at the end. */
function shard({ rest, shade }: (typeof heartTriangles)[number], index: number): Shape {
  const points = outline(rest).map(([x, y]): Point => [
    MIDDLE[0] + (x - HEART_WIDTH / 2) * HEART_SCALE,
    MIDDLE[1] + (y - HEART_HEIGHT / 2) * HEART_SCALE,
  ]);
  // The mean of the three corners, so that a shard turns around its own centre. The division by 3
  // holds for triangles alone.
  const pivot = [0, 1].map(
    (axis) => points.reduce((sum, point) => sum + point[axis], 0) / 3,
  ) as Point;
  // Shifts are parts of the way from the middle to the shard. One that lies 20 to the right moves
  // 4 to the left at 0.16, and 12 to the right at 0.56.
  const [x, y] = [0, 1].map((axis) =>
    [0, -0.2, 0.5, 0.6, -0.06, 0].map((part) => part * (pivot[axis] - MIDDLE[axis])),
  );
  const degrees = [0, 0, 30, 42, 0, 0].map((turn) => (index % 2 ? turn : -turn));
  const move = {
    pivot,
    at: [0, 0.16, 0.38, 0.56, 0.86, 1],
    x,
    y,
    degrees,
    scale: [1, 0.8, 0.85, 0.7, 0.94, 1],
  };
  return { points, fill: heartShades[shade], round: 0.3, move };
}

const spark = (index: number): Shape => {
  // Six directions, 60 degrees apart, from 30 degrees on. The vertical distances below are
  // shorter, so the sparks spread in an oval.
  const turn = ((index + 0.5) * Math.PI) / 3;
  return {
    points: sparkle(MIDDLE, 7),
    fill: themes[[7, 2, 3, 7, 4, 1][index]].main,
    move: {
      pivot: MIDDLE,
      at: [0.16, 0.45, 0.8],
      x: [0, 54, 64].map((far) => far * Math.cos(turn)),
      y: [0, 38, 45].map((far) => far * Math.sin(turn)),
      scale: [0, 1, 0],
      degrees: [0, 60, 120],
    },
  };
};

export const burstingHeart: Scene = {
  width: 130,
  height: 100,
  shapes: [...range(0, 5).map(spark), ...heartTriangles.map(shard)],
};

const GOLD = ['#ffd24d', '#ffbc21', '#ffa60f', '#f58500'];
/**
 * The facets go from left to right, and their index picks both the gold and the delay of the
 * gleam. The first gleams from 0.1 to 0.54, the last from 0.52 to 0.96.
 */
const BOWL = [
  '24,16 33,16 34,36 39,50 29,42 25,32',
  '33,16 43,16 43,51 39,50 34,36',
  '43,16 53,16 52,36 47,50 43,51',
  '53,16 62,16 61,32 57,42 47,50 52,36',
];

/** The light moves over the bowl from facet to facet. */
const gleam = (facet: string, index: number) =>
  shape(facet, 'white', 0, {
    pivot: [0, 0],
    at: [0, 0.22, 0.44].map((time) => time + 0.1 + index * 0.14),
    opacity: [0, 0.7, 0],
  });

export const shiningTrophy: Scene = {
  width: 86,
  height: 82,
  shapes: [
    shape('25,20 13,20 15,35 29,44 27,39 19,33 18,25 25,25', GOLD[2], 0.6),
    shape('61,20 73,20 71,35 57,44 59,39 67,33 68,25 61,25', GOLD[3], 0.6),
    shape('40,49 43,49 43,66 34,66 40,60', GOLD[1]),
    shape('43,49 46,49 46,60 52,66 43,66', GOLD[3]),
    ...BOWL.map((facet, index) => shape(facet, GOLD[index])),
    ...BOWL.map(gleam),
    shape('23,13 63,13 63,16 23,16', GOLD[0], 1),
    shape('30,67 56,67 58,76 28,76', baseColors.purple, 1),
    shape('30,67 48,67 28,76', themes[4].light, 1),
    twinkle([12, 9], 8, 0.05),
    twinkle([75, 52], 7, 0.35),
    twinkle([72, 9], 9, 0.6),
  ],
};
