/** One colour for each shade of the heart, darkest first. */
export type Shades = readonly string[];

/** For a heart that belongs to no viewer group: one shade each from four of the groups. */
export const mixedShades: Shades = ['#e6300d', '#50f044', '#ff9310', '#64efc0'];
