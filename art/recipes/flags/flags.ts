/*
 * Holds the flags as SVG strings by country code, built once when the module loads. An entry joins
 * shapes on the square of 60 x 60, and each later shape covers the earlier ones, so the order in
 * an entry matters. The helpers here add the patterns that the general shapes lack. The drawing
 * step takes the key as the file name and shows the flag through a circle of radius 27.5 around
 * 30,30, so anything near the corners is lost.
 */
import {
  area,
  columns,
  cross,
  disc,
  eagle,
  ground,
  NORTHERN,
  path,
  plus,
  rows,
  SHIELD,
  star,
} from './shapes';

const WHITE = '#ffffff';

/** The British crosses in a square from 0,0 with the side `size`. */
const union = (size: number) => {
  // Everything inside is drawn in units of 60 and then shrunk: the 30 of a canton gives 0.5, and
  // 60 gives 1.
  const s = size / 60;
  // The red diagonals are 7 wide, but the four triangles of the second clip let only one side of
  // each arm through. That leaves 3.5 of red, with 5.5 of white on one side and 5.5 - 3.5 = 2 on
  // the other. The first clip cuts off the stroke ends, which would stick out of a canton at its
  // corners. The upright crosses come last because they cover the middle of the diagonals. The
  // clip ids contain the size, so two unions of different sizes can share a picture.
  return (
    `<g transform="scale(${s})"><clipPath id="union${size}"><path d="M0 0h60v60h-60z"/></clipPath>` +
    `<clipPath id="halves${size}"><path d="M30 30h30v30zM30 30v30h-30zM30 30h-30v-30zM30 30v-30h30z"/></clipPath>` +
    `<g clip-path="url(#union${size})">${ground('#012169')}` +
    `<path d="M0 0L60 60M60 0L0 60" stroke="#fff" stroke-width="11"/>` +
    `<path d="M0 0L60 60M60 0L0 60" stroke="#C8102E" stroke-width="7" clip-path="url(#halves${size})"/>` +
    `${cross(18, WHITE)}${cross(10.5, '#C8102E')}</g></g>`
  );
};

/**
 * The opening is painted, not cut out, so `behind` must be the colour that already lies below. The
 * second disc reaches 0.27 + 0.8 = 1.07 radii to the right, a little past the first, which opens
 * the crescent on that side. With x 25 and radius 14 it ends at 39.98, so a star that starts
 * further left has to be drawn after the crescent.
 */
const crescent = (x: number, y: number, radius: number, colour: string, behind: string) =>
  disc(x, y, radius, colour) + disc(x + radius * 0.27, y, radius * 0.8, behind);

/**
 * Five rows of five cells from the top left corner x,y. Colours alternate by the running index,
 * which works because a row has an odd number of cells: index 4 ends the first row in red and
 * index 5 starts the second in white. An even row length would give stripes instead.
 */
const chequers = (x: number, y: number, cell: number) =>
  Array.from({ length: 25 }, (_, index) =>
    area(
      x + (index % 5) * cell,
      y + Math.floor(index / 5) * cell,
      cell,
      cell,
      index % 2 ? WHITE : '#E8112D',
    ),
  ).join('');

/**
 * Two outlined triangles, one upside down, with corners at distance 1 from the middle before
 * scaling. The stroke scales along, so a radius of 10.5 gives lines of 10.5 * 0.2 = 2.1.
 */
const hexagram = (x: number, y: number, radius: number, colour: string) =>
  [0, 180]
    .map(
      (turn) =>
        `<path transform="translate(${x} ${y}) rotate(${turn}) scale(${radius})" d="M0-1L.866 .5H-.866z" fill="none" stroke="${colour}" stroke-width=".2"/>`,
    )
    .join('');

/**
 * One closed line around x,y without a fill, so the ground shows through the middle. Unlike in the
 * hexagram, the stroke width is fixed and doesn't follow the radius.
 */
const pentagram = (x: number, y: number, radius: number, colour: string) => {
  // The line skips a corner each time, which makes the sides cross. In the order 0 to 4 it would
  // be a plain pentagon.
  const corners = [0, 2, 4, 1, 3].map((step) => {
    // Angles count clockwise from the top, 72 degrees for a step.
    const angle = (step * 2 * Math.PI) / 5;
    // The cosine is subtracted because y grows downwards. For 30,31 with radius 14, step 0 is the
    // point 30,17 at the top.
    return `${x + radius * Math.sin(angle)},${y - radius * Math.cos(angle)}`;
  });
  return `<polygon points="${corners.join(' ')}" fill="none" stroke="${colour}" stroke-width="2.6"/>`;
};

/**
 * The eight rays meet in a point at 30,30, and the flag that uses them lays discs over that joint.
 * They run 44 outwards, more than the 42.4 from the middle to a corner, so the diagonal ones fill
 * the corners too.
 */
const sun = (colour: string) =>
  Array.from({ length: 8 }, (_, ray) => {
    // Half the width of a ray at its outer end. The even rays, which point straight up, down and
    // sideways, are wider than the diagonal ones.
    const width = ray % 2 ? 5 : 6.5;
    return `<path transform="translate(30 30) rotate(${ray * 45})" d="M0 0L${-width} -44H${width}z" fill="${colour}"/>`;
  }).join('');

/**
 * The type allows just 1 and -1, so the scale mirrors the branch without resizing it. Both
 * branches start at x 0, which joins them at 30,47.
 */
const olive = (side: 1 | -1) =>
  `<path transform="translate(30 44) scale(${side} 1)" d="M0 3.500Q8 3 12-4" fill="none" stroke="#4E5B31" stroke-width="2.4" stroke-linecap="round"/>`;

/**
 * Countries by code. Coats of arms have only their strongest shapes, because a flag is as wide as a
 * finger.
 */
export const flags: Record<string, string> = {
  ad:
    columns('#10069F', '#FEDD00', '#D50032') +
    path(SHIELD, '#C6AA76', [30, 30], 0.86) +
    area(23.5, 22, 6.5, 7, '#D50032') +
    area(30, 22, 6.5, 7, '#FEDD00') +
    area(23.5, 29, 6.5, 5, '#FEDD00') +
    area(30, 29, 6.5, 5, '#D50032'),
  al: ground('#E41E20') + eagle(30, 30, 1.95, '#000000'),
  am: rows('#D90012', '#0033A0', '#F2A800'),
  at: rows('#C8102E', WHITE, '#C8102E'),
  au:
    ground('#012169') +
    union(30) +
    star(16, 43, 6, WHITE, { points: 7, inner: 0.45 }) +
    [
      [44, 12],
      [37, 26],
      [51, 23],
      [44, 46],
    ]
      .map(([x, y]) => star(x, y, 3.6, WHITE, { points: 7, inner: 0.45 }))
      .join('') +
    star(47.5, 32, 2, WHITE),
  az:
    rows('#00B5E2', '#EF3340', '#509E2F') +
    crescent(27, 30, 7.5, WHITE, '#EF3340') +
    star(37, 30, 4.2, WHITE, { points: 8, inner: 0.55 }),
  ba:
    ground('#001489') +
    path('M18 0H60V46z', '#FFCD00') +
    [4, 15, 26, 37, 48].map((step) => star(9 + step * 0.92, step + 3, 4.2, WHITE)).join(''),
  be: columns('#000000', '#FDDA24', '#EF3340'),
  bg: rows(WHITE, '#00966E', '#D62612'),
  by:
    area(0, 0, 60, 40, '#CE1720') +
    area(0, 40, 60, 20, '#007C30') +
    area(0, 0, 13, 60, WHITE) +
    [4, 16, 28, 40, 52]
      .map((y) => path('M0-5.500L4.5 0 0 5.5-4.5 0z', '#CE1720', [7, y + 2]))
      .join(''),
  ch: ground('#DA291C') + plus(30, 30, 18, 11, WHITE),
  cs: rows('#0C4076', WHITE, '#DE0000'),
  cy:
    ground(WHITE) +
    path(
      'M12 31L15 26 20 27 25 23 33 22 38 19 49 13 43 21 41 25 36 29 32 30 29 34 22 35 16 34z',
      '#D57800',
      [-4, -5],
      1.13,
    ) +
    olive(1) +
    olive(-1),
  cz: rows(WHITE, '#D7141A') + path('M0 0L30 30 0 60z', '#11457E'),
  de: rows('#000000', '#DD0000', '#FFCE00'),
  dk: ground('#C8102E') + cross(8, WHITE, NORTHERN),
  ee: rows('#0072CE', '#000000', WHITE),
  es:
    area(0, 0, 60, 15, '#AA151B') +
    area(0, 15, 60, 30, '#F1BF00') +
    area(0, 45, 60, 15, '#AA151B') +
    path(SHIELD, '#AA151B', [22, 31], 0.62) +
    area(22, 24, 5.2, 7, WHITE) +
    area(16.8, 31, 5.2, 4, '#F1BF00') +
    path('M-5 0L-6-5-2.5-2.5 0-6 2.5-2.5 6-5 5 0z', '#AA151B', [22, 22.5]) +
    area(12, 24, 2.2, 14, '#B9B9B9') +
    area(29.8, 24, 2.2, 14, '#B9B9B9'),
  fi: ground(WHITE) + cross(11, '#002F6C', NORTHERN),
  fr: columns('#000091', WHITE, '#E1000F'),
  gb: union(60),
  ge:
    ground(WHITE) +
    cross(10, '#FF0000') +
    [17, 43].flatMap((x) => [17, 43].map((y) => plus(x, y, 5, 3.2, '#FF0000'))).join(''),
  gr:
    rows(...Array.from({ length: 9 }, (_, row) => (row % 2 ? WHITE : '#0D5EAF'))) +
    area(0, 0, 33.33, 33.33, '#0D5EAF') +
    area(13.33, 0, 6.67, 33.33, WHITE) +
    area(0, 13.33, 33.33, 6.67, WHITE),
  hr:
    rows('#FF0000', WHITE, '#171796') +
    `<clipPath id="hr"><path transform="translate(30 32)" d="${SHIELD}"/></clipPath>` +
    path(SHIELD, '#FF0000', [30, 32], 1.1) +
    `<g clip-path="url(#hr)">${chequers(20, 20, 5)}</g>` +
    path('M-10 3L-10-2-6-4-3-2 0-5 3-2 6-4 10-2V3z', '#2A6FD6', [30, 17]),
  hu: rows('#CE2939', WHITE, '#477050'),
  ie: columns('#169B62', WHITE, '#FF883E'),
  il:
    ground(WHITE) +
    area(0, 8, 60, 8, '#0038B8') +
    area(0, 44, 60, 8, '#0038B8') +
    hexagram(30, 30, 10.5, '#0038B8'),
  is: ground('#02529C') + cross(13, WHITE, NORTHERN) + cross(6.5, '#DC1E35', NORTHERN),
  it: columns('#009246', WHITE, '#CE2B37'),
  lt: rows('#FDB913', '#006A44', '#C1272D'),
  lu: rows('#EF3340', WHITE, '#00A3E0'),
  lv: ground('#9D2235') + area(0, 24, 60, 12, WHITE),
  ma: ground('#C1272D') + pentagram(30, 31, 14, '#006233'),
  mc: rows('#CE1126', WHITE),
  md:
    columns('#0046AE', '#FFD200', '#CC092F') +
    eagle(30, 29, 0.98, '#8A5A2B') +
    path(SHIELD, '#CC092F', [30, 30], 0.4) +
    area(26, 30, 8, 2.5, '#0046AE'),
  me:
    ground('#D3AE3B') +
    disc(30, 30, 24.5, '#C40308') +
    eagle(30, 30, 1.6, '#D3AE3B') +
    path(SHIELD, '#1D5E91', [30, 31], 0.4),
  mk:
    ground('#D20000') +
    sun('#FFE600') +
    disc(30, 30, 10.5, '#D20000') +
    disc(30, 30, 8.5, '#FFE600'),
  mt:
    columns(WHITE, '#CF142B') + plus(17, 21, 6.5, 5, '#CF142B') + plus(17, 21, 5.5, 3.2, '#B4B8BD'),
  nl: rows('#AE1C28', WHITE, '#21468B'),
  no: ground('#BA0C2F') + cross(13, WHITE, NORTHERN) + cross(6.5, '#00205B', NORTHERN),
  pl: rows(WHITE, '#DC143C'),
  pt:
    area(0, 0, 24, 60, '#046A38') +
    area(24, 0, 36, 60, '#DA291C') +
    disc(24, 30, 11, '#FFE900') +
    path(SHIELD, '#DA291C', [24, 30], 0.66) +
    path(SHIELD, WHITE, [24, 29.5], 0.42) +
    plus(24, 29, 3.2, 1.8, '#002D72'),
  ro: columns('#002B7F', '#FCD116', '#CE1126'),
  rs:
    rows('#C7363D', '#0C4077', WHITE) +
    path(SHIELD, '#C7363D', [24, 30], 0.86) +
    eagle(24, 30, 0.86, WHITE) +
    path('M-6 0L-7-5-3-3 0-7 3-3 7-5 6 0z', '#EDB92E', [24, 19.5]),
  ru: rows(WHITE, '#0039A6', '#D52B1E'),
  se: ground('#006AA7') + cross(10, '#FECC02', NORTHERN),
  si:
    rows(WHITE, '#005DA4', '#ED1C24') +
    path(SHIELD, '#ED1C24', [20, 20], 0.76) +
    path(SHIELD, '#005DA4', [20, 19.8], 0.66) +
    path('M-6 4L-3-1-1.5 1 0-4 1.5 1 3-1 6 4 0 8z', WHITE, [20, 20]),
  sk:
    rows(WHITE, '#0B4EA2', '#EE1C25') +
    path(SHIELD, WHITE, [23, 31], 1.22) +
    path(SHIELD, '#EE1C25', [23, 31], 1.08) +
    `<clipPath id="sk"><path transform="translate(23 31) scale(1.08)" d="${SHIELD}"/></clipPath>` +
    `<g clip-path="url(#sk)">${disc(23, 44, 6, '#0B4EA2')}${disc(15, 45, 5, '#0B4EA2')}${disc(31, 45, 5, '#0B4EA2')}</g>` +
    area(21.6, 20.5, 2.8, 18, WHITE) +
    area(17.5, 24, 11, 2.8, WHITE) +
    area(15.5, 30, 15, 2.8, WHITE),
  sm:
    rows(WHITE, '#5EB6E4') +
    path(SHIELD, '#C9A227', [30, 32], 0.92) +
    path(SHIELD, '#5EB6E4', [30, 32], 0.74) +
    [24.5, 30, 35.5].map((x) => path('M-1.8 6V-3L0-5 1.8-3V6z', WHITE, [x, 31])).join('') +
    path('M-7 0L-8-5-3.5-3 0-7 3.5-3 8-5 7 0z', '#C9A227', [30, 20]),
  tr:
    ground('#E30A17') +
    crescent(25, 30, 14, WHITE, '#E30A17') +
    star(41, 30, 6.5, WHITE, { turn: -18 }),
  ua: rows('#0057B7', '#FFD700'),
  yu:
    rows('#003893', WHITE, '#DE0000') + star(30, 31, 19, '#FCD115') + star(30, 31, 15.5, '#DE0000'),
};
