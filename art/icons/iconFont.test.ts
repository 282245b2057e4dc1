/*
 * Builds the icon font once and checks the selection made from it: names against the code table,
 * outlines against each other, and widths against an agreed list.
 */
import { iconCodes } from '../tables/iconCodes';
import { drawIconFont } from './iconFont';

/**
 * An icon exactly one em wide has no width in the selection, so it must not be listed here.
 */
const advances = {
  'angle-left': 655,
  'angle-right': 655,
  info: 341,
  list: 1186,
  chat: 1037,
  chatx: 1037,
  rotate: 1037,
  ppl: 1268,
  'check-alt': 1132,
  muted: 1331,
  unmuted: 1331,
};

test('every icon has an outline of its own, under its code and as wide as agreed', async () => {
  const { iconFontSelection } = await drawIconFont();
  const outlines = new Map(
    iconFontSelection.icons.map(({ icon, properties }) => [properties.name, icon.paths[0]]),
  );
  expect([...outlines.keys()].sort()).toEqual(Object.keys(iconCodes).sort());
  // Two icons with the same path would make the set smaller than the map.
  expect(new Set(outlines.values()).size).toBe(outlines.size);
  expect([...outlines.values()].filter((path) => path.length < 20)).toEqual([]);

  const widths = iconFontSelection.icons.flatMap(({ icon, properties }) =>
    'width' in icon && !properties.name.startsWith('nr') ? [[properties.name, icon.width]] : [],
  );
  expect(Object.fromEntries(widths)).toEqual(advances);
});
