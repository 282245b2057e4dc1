/** One colour for each shade of the heart, darkest first. */
export type Shades = readonly string[];

/** Shades of four viewer groups, for a heart that belongs to all. */
export const mixedShades: Shades = ['#e6300d', '#50f044', '#ff9310', '#64efc0'];
