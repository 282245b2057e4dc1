/*
 * Draws small signs and saves them as PNG files: a globe in two colours, a badge with a tick, a
 * group of viewers and seven hearts. Shapes that are built around 0,0 are moved to the middle of
 * their page with `place`, while the globe has its middle at 36,36 already.
 */
import { groups, NAVY } from '../brand/palette';
import { threeViewers } from '../figures/crowd';
import { heartOf } from '../figures/robot';
import { corners } from '../solids/bodies';
import { saveAsset } from '../tools/files';
import { facet, place, render } from '../tools/svg';

const globe = (colour: string) =>
  `<g fill="none" stroke="${colour}" stroke-width="5" stroke-linecap="round">` +
  '<circle cx="36" cy="36" r="29"/><ellipse cx="36" cy="36" rx="13" ry="29"/>' +
  '<path d="M10 26H62M10 46H62"/></g>';

/** A round badge with a tick: somebody's identity was checked. */
const verified = () =>
  facet(corners(20, 42, 0.88), '#ffffff', 4) +
  place(0, 0, 1, facet(corners(20, 36, 0.88), groups[3].shades[0], 2)) +
  '<path d="M-15 1L-4 12L16 -11" fill="none" stroke="#ffffff" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/>';

// The viewer groups 1 to 7.
const HEARTS = ['yellowgreen', 'turquoise', 'blue', 'purple', 'pink', 'red', 'orange'];

/** Small signs beside texts. */
export async function drawSigns(): Promise<void> {
  // `name` is the whole path with its ending here, because the signs go to four different folders.
  const save = async (name: string, width: number, height: number, content: string) =>
    saveAsset(name, await render(width, height, content).png({ effort: 10 }).toBuffer());

  await save('img/signin/globe.png', 72, 72, globe('#ffffff'));
  await save('img/signin/globe_black.png', 72, 72, globe(NAVY));
  await save('img/feed/verified_outlined.png', 90, 90, place(45, 45, 1, verified()));
  await save('img/groups/icon-select.png', 200, 200, place(100, 100, 1, threeViewers()));
  // The position in `HEARTS` decides the group: index 0, `yellowgreen`, gets group 1. Reordering
  // the names would save hearts under the wrong colour.
  for (const [i, name] of HEARTS.entries())
    await save(`img/allmini/${name}-heart.png`, 120, 106, place(60, 53, 1, heartOf(i + 1, 118)));
}
