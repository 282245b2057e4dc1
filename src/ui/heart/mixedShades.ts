/**
 * The colours of a heart. The `shade` of a triangle (`heartTriangles`) is an index into this list.
 */
export type Shades = readonly string[];

/** For a heart that belongs to no viewer group: one shade each from four of the groups. */
export const mixedShades: Shades = ['#e6300d', '#50f044', '#ff9310', '#64efc0'];
