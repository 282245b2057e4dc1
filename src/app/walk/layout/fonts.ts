import { readFileSync } from 'node:fs';
import { parse, type Font } from 'opentype.js';

import { fonts as faces } from '@/assets/fonts';
import { assetFile } from './assetFile';

export const fontFiles = Object.entries(faces).map(([name, number]) => ({
  name,
  file: assetFile(number),
}));

const EMOJI = /\p{Extended_Pictographic}[\uFE0F\u200D\p{Extended_Pictographic}]*/gu;
/** Emojis come from the system's own font, and are about this wide, in ems. */
const EMOJI_WIDTH = 1.2;

function read(file: string) {
  const bytes = new Uint8Array(readFileSync(file));
  const font: Font = parse(bytes.buffer);
  const { hhea, head } = font.tables;
  const ems = (units: number) => units / font.unitsPerEm;
  const widths = new Map<string, number>();
  function measure(text: string) {
    const emojis = text.match(EMOJI)?.filter((sign) => !font.charToGlyphIndex(sign)) ?? [];
    const rest = emojis.length ? text.replace(EMOJI, '') : text;
    return emojis.length * EMOJI_WIDTH + (rest ? font.getAdvanceWidth(rest, 1) : 0);
  }
  return {
    /**
     * How far a line reaches above and below its baseline, the gap between lines, and how far the
     * tallest and the lowest letter reach. All in ems.
     */
    ascent: ems(hhea.ascender),
    descent: ems(-hhea.descender),
    gap: ems(hhea.lineGap),
    top: ems(head.yMax),
    bottom: ems(-head.yMin),
    width(text: string): number {
      const known = widths.get(text);
      if (known !== undefined) return known;
      const width = measure(text);
      widths.set(text, width);
      return width;
    },
  };
}

const fonts = new Map(fontFiles.map(({ name, file }) => [name, read(file)]));

/** A font's measures, in ems. The system's font is taken to be as wide as the app's plain font. */
export const fontOf = (name = '') => fonts.get(name) ?? fonts.get('Kanto-Regular')!;
