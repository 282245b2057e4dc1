/*
 * Collects the outlines of the drawings and the start numbers as glyphs sorted by code, and makes
 * two things from them: the font, by way of an SVG font, and the selection for the icon editor.
 * The glyphs keep y downwards, and only the SVG font gets flipped paths.
 */
import svg2ttf from 'svg2ttf';

import { iconCodes, type IconName } from '../tables/iconCodes';
import { drawings } from './drawings';
import { makeOutliner } from './outliner';
import { DESCENT, EM, selectionOf, type Glyph } from './selection';
import { startNumbers } from './startNumbers';

export async function drawIconFont() {
  const outliner = await makeOutliner();
  const outlines = [
    ...Object.entries(drawings).map(([name, drawing]) => ({
      name,
      advance: drawing.advance ?? EM,
      path: outliner.outline(drawing),
    })),
    ...startNumbers(),
  ];
  // Every name needs an entry in iconCodes, as the cast keeps the compiler from noticing a missing
  // one.
  const glyphs: Glyph[] = outlines
    .map((outline) => ({ ...outline, code: iconCodes[outline.name as IconName] }))
    .sort((a, b) => a.code - b.code);

  // The flip uses the ascent of 1024 - 64 = 960, so a point at y 96 ends up 864 above the
  // baseline.
  const glyph = ({ name, code, advance, path }: Glyph) =>
    `<glyph glyph-name="${name}" unicode="&#${code};" horiz-adv-x="${advance}" ` +
    `d="${outliner.turnUpwards(path, EM - DESCENT)}"/>`;
  const svgFont =
    '<svg xmlns="http://www.w3.org/2000/svg"><defs>' +
    `<font id="icomoon" horiz-adv-x="${EM}"><font-face font-family="icomoon" ` +
    `units-per-em="${EM}" ascent="${EM - DESCENT}" descent="${-DESCENT}"/>` +
    `<missing-glyph horiz-adv-x="${EM}"/>${glyphs.map(glyph).join('')}</font></defs></svg>`;

  // The fixed time keeps the clock out of the font's bytes.
  const font = svg2ttf(svgFont, {
    ts: 0,
    version: '1.0',
    description: 'The icons of Kvintora',
    url: 'https://kvintora.example',
  });
  return { font: font.buffer, iconFontSelection: selectionOf(glyphs) };
}
