/**
 * Types for the calls that the icon build makes: svg2ttf turns the text of an SVG font into
 * TrueType bytes, and opentype.js parses a font file and gives outlines and measures of text.
 */
declare module 'svg2ttf' {
  export default function svg2ttf(
    svgFont: string,
    options: { ts: number; version: string; description: string; url: string },
  ): { buffer: Uint8Array };
}

declare module 'opentype.js' {
  interface Outline {
    getBoundingBox(): { x1: number; y1: number; x2: number; y2: number };
    commands: { type: string; x1?: number; y1?: number; x?: number; y?: number }[];
  }
  export interface Font {
    /**
     * x and y are the start of the baseline. In the outline y grows downwards.
     */
    getPath(text: string, x: number, y: number, size: number): Outline;
    getAdvanceWidth(text: string, size: number): number;
    /** 0 for a sign that the font lacks. */
    charToGlyphIndex(sign: string): number;
    unitsPerEm: number;
    tables: {
      hhea: { ascender: number; descender: number; lineGap: number };
      head: { yMin: number; yMax: number };
    };
  }
  export function parse(file: ArrayBuffer): Font;
}
