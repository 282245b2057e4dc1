/*
 * Keeps half a head as two text tables and parses them when the module loads: points by name, and
 * triangles by part as lists of such names. A user looks up each name in the points to get a
 * corner. x is 0 on the middle line and positive elsewhere, so the other half comes from negating
 * x. y grows upwards and z towards the face: the nose reaches 0.98, the back of the head -0.92.
 */
import type { Vec } from './space';

/**
 * The right half of a head. The first letter is the place: Top, Forehead, Brow, Eye, Nose, cheeK,
 * Lips, Chin, Jaw, eaR, and Z for the back.
 */
const POINTS = `
  T0 0 1.02 -.05;    T1 0 .82 .5;       T2 .46 .85 0;     T3 .32 .8 .42
  F1 0 .5 .71;       F2 0 .2 .76;       F3 .36 .48 .62;   F4 .58 .45 .3;    F5 .68 .4 -.1
  B1 .13 .17 .755;   B2 .34 .23 .7;     B3 .54 .12 .5
  E1 .15 0 .655;     E2 .31 .075 .67;   E3 .48 .01 .54;   E4 .32 -.075 .65
  N0 0 .04 .72;      N1 0 -.16 .84;     N2 0 -.33 .98;    N3 0 -.42 .84
  N4 .1 -.13 .75;    N5 .145 -.37 .8
  K1 .25 -.17 .69;   K2 .46 -.15 .6;    K3 .64 -.06 .28;  K4 .26 -.42 .73;  K5 .46 -.42 .52
  L1 0 -.545 .835;   L2 .075 -.525 .835; L3 .215 -.63 .745
  L4 0 -.635 .85;    L5 0 -.64 .85;     L6 0 -.735 .825;  L7 .11 -.725 .8
  C1 0 -.81 .76;     C2 0 -.95 .77;     C3 0 -1.02 .6;    C4 .15 -.95 .7;   C5 .14 -1.01 .55
  J1 .6 -.42 .1;     J2 .5 -.67 .28;    J3 .32 -.87 .5;   J4 0 -.9 .05
  R1 .68 .05 .05;    R2 .65 -.2 0;      R3 .8 .08 -.12;   R4 .74 -.2 -.06
  Z1 .45 .65 -.6;    Z2 0 .7 -.82;      Z3 .6 .1 -.5;     Z4 0 .05 -.92
  Z5 .45 -.35 -.42;  Z6 0 -.4 -.66`;

export const facePoints: Record<string, Vec> = Object.fromEntries(
  POINTS.trim()
    .split(/\s*[;\n]\s*/)
    .map((entry) => {
      // "T3 .32 .8 .42" becomes T3 at [0.32, 0.8, 0.42]. Exactly one space may separate the
      // values, as a second one would shift the later coordinates.
      const [name, x, y, z] = entry.split(' ');
      return [name, [Number(x), Number(y), Number(z)]];
    }),
);

/**
 * Every name must exist in the points. The parts overlap: moustache repeats two triangles of
 * cheek, and chin five of jaw, so they serve to colour those places differently rather than to add
 * surface.
 */
const TRIANGLES = {
  brow: `T1 T3 F3, T1 F1 F3, F1 F3 B2, F1 F2 B1, F1 B1 B2, T3 F4 F3, F3 F4 B3, F3 B3 B2, T1 T0 T3,
    T0 T3 T2, T3 T2 F4, T2 F4 F5, F4 F5 R1, F4 R1 B3, B3 R1 K3, F2 B1 N0, N0 B1 E1, B1 B2 E2,
    B1 E2 E1, B2 B3 E3, B2 E3 E2`,
  lids: 'E1 E2 E4, E2 E3 E4',
  cheek: `N0 E1 N4, N0 N4 N1, N1 N4 N5, N1 N2 N5, N2 N3 N5, E1 E4 K1, E1 N4 K1, E4 K1 K2, E4 E3 K2,
    E3 K2 K3, E3 B3 K3, N4 K1 N5, K1 N5 K4, K1 K4 K2, K2 K4 K5, K2 K3 K5, K3 R1 R2, N5 K4 L3, N3 L1 L2`,
  lip: 'N5 N3 L2, N5 L2 L3',
  moustache: 'N3 L1 L2, N5 K4 L3',
  lips: 'L1 L2 L4, L2 L3 L4, L5 L3 L7, L5 L6 L7',
  mouth: 'L4 L3 L5',
  jaw: `K3 K5 J1, K3 R2 J1, K5 J1 J2, K4 K5 L3, K5 L3 J3, K5 J2 J3, L6 L7 C1, L7 C1 C4, C1 C2 C4,
    L7 L3 J3, L7 C4 J3, C2 C4 C5, C2 C3 C5, C4 C5 J3, C3 C5 J4, C5 J3 J4, J3 J2 J4, J2 J1 J4`,
  chin: 'C1 C2 C4, L6 L7 C1, L7 C1 C4, C2 C4 C5, C2 C3 C5',
  skull: `J1 R2 Z5, J1 J4 Z5, R1 R2 Z3, R2 Z5 Z3, F5 R1 Z3, F5 Z3 Z1, F5 T2 Z1, T2 T0 Z1, T0 Z1 Z2,
    Z1 Z2 Z4, Z1 Z3 Z4, Z3 Z4 Z5, Z4 Z5 Z6, Z5 Z6 J4, R1 R2 R3, R2 R3 R4`,
};

export type Part = keyof typeof TRIANGLES;

/**
 * "L4 L3 L5" becomes one triangle of three names. White space is dropped only after a comma, so a
 * line of the table may break only there. The cast restores the part names that Object.fromEntries
 * loses.
 */
export const skinFaces = Object.fromEntries(
  Object.entries(TRIANGLES).map(([part, text]) => [
    part,
    text.split(/,\s*/).map((names) => names.split(' ')),
  ]),
) as Record<Part, string[][]>;
