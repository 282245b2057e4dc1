/*
 * Draws the things that group icons show, each as a list of SVG pieces that the caller joins, so
 * later pieces cover earlier ones. Solid parts are bodies turned by a pose and shaded with a
 * paint. Lines and spots are flat and go straight onto the picture, so their coordinates have to
 * fit the solids as they appear after turning. The helpers take points as text, with y growing
 * downwards and 0,0 in the middle of the icon.
 */
import { read } from '../../brand/heart';
import { NAVY } from '../../brand/palette';
import { heartOf } from '../../figures/robot';
import * as made from '../../figures/things';
import { ball, corners, limb, plate, slab } from '../../solids/bodies';
import { DARK, draw, groupPaint, type Paint, paintOf, WHITE } from '../../solids/paint';
import { at, posed, sized, turned } from '../../solids/pose';
import { place } from '../../tools/svg';

/** Two colours that go together, as paints and as groups. */
export interface Colouring {
  /**
   * The colour of most of the thing. A paint is a list of shades, and flat lines pick one by
   * index, such as a[1], to match the solid parts.
   */
  a: Paint;
  b: Paint;
  /**
   * The group number behind `a`, for figures that take a group and choose their paints themselves.
   * It has to belong to the same group as `a`, or a thing would mix colours.
   */
  group: number;
  second: number;
}

/**
 * These materials stay the same in every colouring.
 */
const { STEEL } = made;
const GOLD = groupPaint(7);
const WOOD = paintOf('#b9773f');
const DOUGH = paintOf('#e9b56a');
const LEAF = paintOf('#4fb12a');

/* All things are seen from a little above and from one side, and drawn from back to front. */
const VIEW = turned(12, -14);

/**
 * `wide` also sets the depth, and without `high` the body is round. `lean` tilts it in the plane
 * of the picture.
 */
const orb = (paint: Paint, x: number, y: number, wide: number, high = wide, lean = 0) =>
  draw(ball(2, 1, 3), paint, posed(sized(wide, high, wide), turned(0, 0, lean), at(x, y)));
/**
 * The slab moves back by half its depth before the turn, so it turns around its own middle and
 * outlines of different depths stay lined up.
 */
const flat = (paint: Paint, outline: string, depth = 16) =>
  draw(slab(read(outline), depth), paint, posed(at(0, 0, -depth / 2), VIEW));
/**
 * Depth is 20, hence the -10. The position goes in before VIEW, so boxes of one thing turn
 * together as if they were joined.
 */
const box = (paint: Paint, x: number, y: number, wide: number, high: number, radius = 5) =>
  draw(slab(plate(wide, high, radius, 2), 20), paint, posed(at(x, y, -10), VIEW));
const disc = (paint: Paint, x: number, y: number, radius: number) =>
  draw(slab(corners(14, radius), 8), paint, posed(at(x, y, -4), VIEW));
/** Rods from the first point of the text through all others. */
const rod = (paint: Paint, way: string, thick: number, thin = thick) =>
  read(way)
    .map(([x, y], i, all) =>
      i ? draw(limb([...all[i - 1], 0], [x, y, 0], thick, thin, 10), paint, turned(14)) : '',
    )
    .join('');
const spots = (where: string, radius: number, colour = '#ffffff') =>
  read(where)
    .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`)
    .join('');
const line = (path: string, pen = 4, colour = NAVY) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${pen}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * The small white glints sit 2 to the right and 2 up in both eyes, not mirrored, as if from one
 * light. For 25 apart they are at -23 and 27.
 */
const eyes = (apart: number, y: number, size = 7) =>
  spots(`${-apart},${y} ${apart},${y}`, size, NAVY) +
  spots(`${2 - apart},${y - 2} ${2 + apart},${y - 2}`, size / 3);
/**
 * The callback multiplies x, and any lean, by `side` to mirror a part. The right one is drawn
 * second and lies on top where the two overlap.
 */
const both = (drawSide: (side: number) => string) => drawSide(-1) + drawSide(1);
/**
 * The callback draws a part pointing up, and each copy is turned by its share of the circle: 10
 * copies stand 36 degrees apart. The shading turns along with the copy.
 */
const around = (count: number, drawOne: () => string) =>
  Array.from({ length: count }, (_, i) => place(0, 0, 1, drawOne(), (360 * i) / count)).join('');
const cloud = (paint: Paint, y: number) =>
  orb(paint, -44, y + 8, 30, 26) + orb(paint, 44, y + 8, 32, 27) + orb(paint, 0, y - 6, 44, 42);
const big = (scale: number, y = 0) => posed(sized(scale), at(0, y));

/** Each fits into a circle of 90. The icons have their numbers by this order. */
// prettier-ignore
export const things: Record<string, (colours: Colouring) => string[]> = {
  heart: ({ group }) => [place(0, 8, 1, heartOf(group, 146))],
  // The kernels come first so that the front of the bag hides their lower halves.
  popcorn: ({ a }) => [
    ...read('-34,-36 34,-36 -16,-58 18,-58 0,-38').map(([x, y]) => orb(DOUGH, x, y, 21)),
    flat(a, '-52,-26 52,-26 38,70 -38,70'), line('M-24 -20L-18 64M0 -20V64M24 -20L18 64', 9, '#fff'),
  ],
  cat: ({ a, b }) => [
    flat(a, '-60,-10 -56,-68 -10,-42'), flat(a, '60,-10 56,-68 10,-42'), orb(a, 0, 10, 68, 58), eyes(25, 0, 9),
    flat(b, '-9,18 9,18 0,29', 2), line('M-30 26L-76 18M-30 34L-72 44M30 26L76 18M30 34L72 44', 3),
  ],
  // The dark spot of radius 14 covers the start of the neck, which lies about 12.8 from its
  // middle.
  guitar: ({ a }) => [
    orb(a, -26, 34, 46, 42), orb(a, 0, 0, 32), rod(WOOD, '0,0 44,-50', 8), orb(DARK, 50, -57, 12, 18, 42),
    spots('-8,10', 14, NAVY), line('M-48 32L-26 52', 8),
  ],
  sun: ({ a, b }) => [around(10, () => flat(b, '-14,-52 14,-52 0,-86', 4)), orb(a, 0, 0, 52), eyes(18, -8), line('M-18 14Q0 32 18 14', 5)],
  // Round things are stacked from bottom to top, because from above an upper part hides the top of
  // the one below. The band is 44 against 42 for the part inside it, so it stands out as a ring.
  topHat: ({ a, b }) => [rod(a, '0,44 0,36', 74), rod(a, '0,36 0,10', 42), rod(b, '0,34 0,12', 44), rod(a, '0,12 0,-54', 43, 48)],
  iceCream: ({ a, b }) => [rod(DOUGH, '0,84 0,-2', 2, 36), orb(b, 0, -12, 42, 30), orb(a, 0, -48, 34, 32)],
  // The dark pupil sits 2 further left than the white, which makes the fish look ahead.
  fish: ({ a, b }) => [flat(b, '36,0 80,-36 80,36'), flat(b, '-26,-34 14,-64 22,-24'), orb(a, -16, 0, 64, 44), flat(b, '-14,6 14,-6 12,26', 3), spots('-50,-10', 11), spots('-52,-10', 6, NAVY)],
  microphone: ({ a }) => [rod(a, '-44,62 12,-14', 12, 20), orb(STEEL, 26, -34, 40), line('M-6 -22Q14 2 42 2', 7)],
  umbrella: ({ a, b }) => [
    line('M0 -76V56Q0 76 -16 76T-30 58', 9), flat(a, '-82,2 -64,-42 -28,-64 28,-64 64,-42 82,2'), flat(b, '-30,2 -22,-42 0,-65 22,-42 30,2', 2),
  ],
  star: ({ group }) => [made.star(82, group, at(0, 4))],
  mushroom: ({ a }) => [rod(WHITE, '0,68 0,0', 30, 22), flat(a, '-78,12 -66,-32 -32,-64 32,-64 66,-32 78,12', 24), spots('-42,-14 2,-38 42,-12 0,-4', 11)],
  // The rims are 62 and the body 59, so both stick out by 3.
  drum: ({ a, b }) => [
    rod(b, '0,58 0,48', 62), rod(a, '0,48 0,-6', 59), rod(b, '0,-6 0,-16', 62), line('M-54 8L-32 54L-10 14L12 58L34 12L54 46', 4, '#fff'),
    rod(WOOD, '-52,-62 -6,-22', 5), rod(WOOD, '52,-62 6,-22', 5),
  ],
  // Feet and back first, then the cushions, the seat and the arms, each in front of the one
  // before.
  sofa: ({ a, b }) => [
    both((side) => rod(WOOD, `${side * 56},56 ${side * 56},36`, 5, 7)), box(a, 0, -14, 128, 66, 16),
    both((side) => box(b, side * 29, 10, 56, 22, 7)), box(a, 0, 32, 130, 22), both((side) => box(a, side * 68, 14, 26, 58, 11)),
  ],
  owl: ({ a, b }) => [
    flat(a, '-50,-24 -48,-72 -10,-50'), flat(a, '50,-24 48,-72 10,-50'), orb(a, 0, 6, 60, 70), orb(b, 0, 42, 34, 30),
    spots('-24,-18 24,-18', 22), eyes(22, -18, 10), flat(GOLD, '-9,-2 9,-2 0,18', 2),
  ],
  // The layers meet or overlap slightly so that no gap opens between them. The flame reaches down
  // to -69 + 13 = -56, exactly where the candle ends.
  cake: ({ a, b }) => [rod(STEEL, '0,56 0,50', 70), rod(a, '0,50 0,10', 58), rod(WHITE, '0,12 0,4', 59), rod(b, '0,4 0,-26', 38), rod(WHITE, '0,-26 0,-56', 6), orb(GOLD, 0, -69, 8, 13)],
  rain: ({ a, b }) => [...read('-40,48 0,62 40,48').map(([x, y]) => orb(b, x, y, 10, 17, 14)), cloud(a, -20)],
  // Drawn level and then tilted as a whole by -24, which keeps the coordinates simple. The pieces
  // are joined here already because place() takes one string. The last two rods share the
  // thickness 17 where the bell widens.
  trumpet: ({ a, b }) => [place(0, 0, 1, [
    line('M-40 4Q-56 36 -30 36H10Q34 36 22 4', 9, a[1]), ...[-30, -12, 6].map((x) => rod(b, `${x},30 ${x},-28`, 6)),
    rod(a, '-82,0 24,0', 7), rod(a, '24,0 54,0', 7, 17), rod(a, '54,0 76,0', 17, 40),
  ].join(''), -24)],
  horse: ({ a, b }) => [
    flat(a, '-54,0 -22,0 -34,66 -54,66'), flat(a, '10,0 42,0 42,66 22,66'), flat(a, '-58,-14 42,-14 42,30 -56,30'), flat(a, '2,-12 18,-64 42,-62 42,0'),
    flat(a, '20,-76 42,-62 72,-36 62,-22 26,-38'), flat(b, '-30,-14 4,-14 0,18 -26,18', 2), line('M14 -10L40 4M48 -52L42 -36', 5, '#fff'), spots('36,-52', 4, NAVY),
  ],
  television: ({ group }) => [made.television(big(0.9, -6), heartOf(group, 84), 'screen')],
  strawberry: ({ a }) => [
    flat(a, '-58,-16 -40,-46 40,-46 58,-16 40,38 0,78 -40,38', 24), spots('-32,-12 0,-14 32,-12 -18,16 18,16 0,46', 5),
    flat(LEAF, '-44,-58 0,-56 -20,-28', 4), flat(LEAF, '44,-58 0,-56 20,-28', 4), flat(LEAF, '0,-80 14,-50 0,-30 -14,-50', 4),
  ],
  partyHat: ({ a, b }) => [rod(a, '0,54 0,-58', 52, 3), rod(b, '0,62 0,52', 55), orb(b, 0, -66, 16), spots('-22,36 18,42 4,8 -6,-18', 8)],
  // The antlers come first so that the head covers their roots.
  moose: ({ a, b }) => [
    both((side) => line(`M${side * 20} -26Q${side * 74} -20 ${side * 68} -52M${side * 52} -30V-62M${side * 34} -28V-66`, 13, b[2])),
    both((side) => orb(a, side * 44, -4, 18, 9)), orb(a, 0, 4, 36, 44), orb(a, 0, 48, 42, 32), eyes(15, -4, 6), spots('-15,50 15,50', 6, NAVY),
  ],
  note: ({ a, b }) => [rod(a, '-22,46 -22,-48', 7), rod(a, '48,32 48,-60', 7), flat(a, '-29,-56 55,-70 55,-42 -29,-28'), orb(b, -42, 48, 27, 21, -20), orb(b, 28, 34, 27, 21, -20)],
  snowman: ({ a, b }) => [
    orb(WHITE, 0, 40, 48, 44), orb(WHITE, 0, -20, 33), box(a, 0, 8, 62, 14), box(a, 22, 28, 15, 36), box(b, 0, -46, 70, 10), box(b, 0, -64, 44, 30),
    eyes(12, -26, 5), flat(GOLD, '0,-20 26,-12 0,-10', 2),
  ],
  trophy: ({ group }) => [made.trophy(big(1.45, 2), group)],
  bun: ({ a }) => [rod(a, '0,56 0,12', 54, 74), orb(DOUGH, 0, -8, 70, 50), line('M0 -12Q18 -20 14 -4T-24 -8T6 -36T44 -6T-10 24T-50 -14', 7, '#8a4a22'), spots('-34,-30 28,-26 30,12 -30,8 -4,-24', 4)],
  // The leans are multiplied by `side` as well, otherwise both wings would tilt the same way. The
  // body comes last and covers their inner edges.
  butterfly: ({ a, b }) => [
    both((side) => orb(b, side * 32, 36, 27, 32, side * -30) + orb(a, side * 40, -20, 35, 44, side * 34)), spots('-46,-26 46,-26', 12),
    line('M0 -30L-14 -68M0 -30L14 -68'), orb(DARK, 0, 6, 9, 46),
  ],
  accordion: ({ a, b }) => [
    box(b, 0, 0, 84, 84), line('M-28 -40V40M-14 -40V40M0 -40V40M14 -40V40M28 -40V40'), both((side) => box(a, side * 56, 0, 36, 102, 9)),
    line('M-64 -32H-48M-64 -16H-48M-64 0H-48M-64 16H-48M-64 32H-48', 10, '#fff'), spots('55,-28 55,-9 55,10 55,29', 6),
  ],
  // The crescent is made by a white circle over the ball, so it needs the white ground that icon()
  // puts behind it. The star then sits in the opening.
  moon: ({ a, second }) => [orb(a, -4, 2, 76), spots('34,-20', 58), made.star(28, second, at(34, -18))],
  // The band is drawn over the feet of the three spikes and joins them.
  crown: ({ a, b }) => [
    flat(a, '-56,40 -70,-36 -6,20'), flat(a, '56,40 70,-36 6,20'), flat(a, '-46,40 0,-58 46,40'), box(a, 0, 42, 116, 28),
    ...read('-68,-38 0,-62 68,-38').map(([x, y]) => orb(b, x, y, 12)), spots('-34,42 0,42 34,42', 7),
  ],
  // The roof is 26 deep and the walls 20, so it juts out by 3 in front.
  house: ({ a, b }) => [box(STEEL, 38, -46, 18, 36, 2), box(a, 0, 26, 108, 76, 2), flat(b, '-78,-8 0,-74 78,-8', 26), box(WHITE, -22, 38, 26, 50, 2), box(WHITE, 24, 24, 28, 26, 2)],
  frog: ({ a }) => [both((side) => orb(a, side * 36, -36, 26)), orb(a, 0, 16, 76, 52), spots('-36,-38 36,-38', 16), eyes(34, -38, 9), line('M-42 18Q0 52 42 18', 6)],
  pizza: ({ a, b }) => [flat(DOUGH, '-56,-48 56,-48 0,82'), rod(WOOD, '-58,-50 58,-50', 13), disc(a, -22, -20, 14), disc(b, 22, -18, 12), disc(a, 0, 18, 15), disc(b, 0, 48, 7)],
  headphones: ({ a, b }) => [line('M-60 10Q-64 -66 0 -66T60 10', 15, b[1]), both((side) => box(DARK, side * 38, 26, 18, 66, 8) + box(a, side * 58, 26, 32, 58, 14))],
  // The radii differ by 17 and the pen is 18, so the arcs overlap by 1. With two colours for three
  // arcs, the inner one uses another shade of `a`. The clouds come last and hide the cut ends at y
  // 30.
  rainbow: ({ a, b }) => [line('M-72 30A72 72 0 0 1 72 30', 18, a[2]), line('M-55 30A55 55 0 0 1 55 30', 18, b[2]), line('M-38 30A38 38 0 0 1 38 30', 18, a[4]), both((side) => place(side * 48, 36, 0.46, cloud(WHITE, 0)))],
  woollyHat: ({ a, b }) => [orb(b, 0, -60, 21), flat(a, '-58,34 -52,-12 -26,-42 26,-42 52,-12 58,34', 24), line('M-44 8L-29 -8L-15 8L0 -8L15 8L29 -8L44 8', 6, '#fff'), box(b, 0, 42, 128, 32, 10)],
  bolt: ({ a }) => [flat(a, '10,-82 -50,14 4,14 36,-82'), flat(a, '-6,-18 50,-18 -22,84')],
  pig: ({ a, b }) => [flat(b, '-62,-14 -58,-64 -14,-50'), flat(b, '62,-14 58,-64 14,-50'), orb(a, 0, 8, 68, 62), eyes(27, -12), orb(b, 0, 24, 30, 22), spots('-10,24 10,24', 6, NAVY)],
  // The wrapper, the ball and the stripes become one string, so a single turn of -30 tilts them
  // together.
  sweet: ({ a, b }) => [place(0, 0, 1, flat(b, '-30,0 -80,-32 -80,32') + flat(b, '30,0 80,-32 80,32') + orb(a, 0, 0, 48, 40) + line('M-22 -26Q-8 0 -22 26M10 -32Q26 0 10 32', 8, '#fff'), -30)],
  boat: ({ a, b }) => [line('M2 -78V40', 6), flat(b, '-4,-70 -4,24 -62,24', 6), flat(a, '10,-56 58,24 10,24', 6), flat(a, '-74,36 74,36 46,68 -46,68')],
  // The lid is placed 50 higher than the box and drawn after it.
  present: ({ group, second }) => [made.giftBox(group, second, big(1.35, 24)), made.giftLid(group, second, big(1.35, -26))],
  // The cup covers the ends of the handle, so the handle has to come first. The drink is 45 wide
  // from its middle against 54 for the cup, which leaves a rim.
  coffee: ({ a, b }) => [
    rod(b, '0,60 0,52', 44, 68), line('M44 -4Q82 -8 74 18T36 34', 11, a[1]), rod(a, '-4,50 -4,-16', 34, 54),
    `<ellipse cx="-4" cy="-16" rx="45" ry="9" fill="#5a2f1a"/>`, line('M-20 -40Q-32 -54 -20 -68M10 -40Q-2 -56 10 -74', 7, STEEL[3]),
  ],
  // The petals reach inwards to 52 - 32 = 20 from the middle, and the centre of 29 hides their
  // ends.
  flower: ({ a, b }) => [around(7, () => orb(a, 0, -52, 22, 32)), orb(b, 0, 0, 29)],
  // The strings start inside the balloons, which are drawn later and hide the upper ends.
  balloons: ({ a, b }) => [line('M-32 20L0 82L30 8', 3), orb(b, 32, -28, 38, 46, 12), orb(a, -30, -16, 40, 48, -12)],
};
