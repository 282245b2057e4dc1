/**
 * Holds the glyph record and the measures shared by the font and the selection, and lays out a
 * list of glyphs as a selection. A glyph's place in the list becomes its id, its icon index and,
 * plus one, its order, so the caller has to sort first. An advance equal to the em is left out of
 * the result.
 */
export interface Glyph {
  name: string;
  code: number;
  advance: number;
  /** The filled outline in the font's units. y grows downwards. */
  path: string;
}

export const EM = 1024;
/**
 * The part of the em below the baseline. The selection wants it as a percentage: 100 * 64 / 1024 =
 * 6.25.
 */
export const DESCENT = 64;

/** The font as a file for the icon editor, where the icons can be changed. */
export const selectionOf = (glyphs: Glyph[]) => ({
  IcoMoonType: 'selection',
  icons: glyphs.map(({ name, code, advance, path }, index) => ({
    icon: {
      paths: [path],
      ...(advance === EM ? {} : { width: advance }),
      attrs: [{ fill: 'rgb(14, 19, 64)' }],
      isMulticolor: false,
      isMulticolor2: false,
      grid: 24,
      tags: [name],
    },
    attrs: [{ fill: 'rgb(14, 19, 64)' }],
    properties: { order: index + 1, id: index, name, prevSize: 32, code },
    setIdx: 0,
    setId: 0,
    iconIdx: index,
  })),
  height: EM,
  metadata: { name: 'icomoon' },
  preferences: {
    showGlyphs: true,
    showQuickUse: true,
    showQuickUse2: true,
    showSVGs: true,
    fontPref: {
      prefix: 'icon-',
      metadata: { fontFamily: 'icomoon' },
      metrics: { emSize: EM, baseline: (100 * DESCENT) / EM, whitespace: 50 },
      embed: false,
    },
    imagePref: {
      prefix: 'icon-',
      png: true,
      useClassSelector: true,
      color: 0,
      bgColor: 16777215,
      classSelector: '.icon',
    },
    historySize: 100,
    showCodes: true,
    gridSize: 16,
  },
});
