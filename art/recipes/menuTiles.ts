/*
 * Draws the tiles of the menu, two small signs for it and the logo. The tiles are put together as
 * SVG text while the module loads, each from a ground in its group's colours with solid figures on
 * top, and what is added later covers what came before. Rendering and saving happen only when the
 * exported function runs, which also makes grey versions of two tiles from their finished
 * pictures.
 */
import sharp from 'sharp';

import { groups, NAVY } from '../brand/palette';
import { person, skinTones } from '../figures/person';
import { heartOf } from '../figures/robot';
import { bolt, bubble, card, cog, crystal, question, star, television } from '../figures/things';
import { groupPaint, paintOf, WHITE } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';
import { brandHeart } from './appIcons';

const WIDTH = 280;
const HEIGHT = 220;

function ground(group: number): string {
  // A seed for each group, so a tile gets the same ground each time. The mesh draws from it first
  // and the tints after that.
  const random = randomFrom(group * 7 + 2);
  const { shades } = groups[group];
  const facets = mesh(WIDTH, HEIGHT, 92, random).map((corners) => {
    // 0 at the top and 1 at the bottom, limited because a facet's middle may lie outside the tile.
    const down = Math.min(1, Math.max(0, middleOf(corners)[1] / HEIGHT));
    const tint = mix(shades[Math.floor(random() * 4)], shades[0], 0.5 * down);
    // The dark colour takes 10 percent at the top and 38 at the bottom. Group 7 is darkened with
    // red where the others get navy.
    return facet(corners, mix(tint, group === 7 ? '#c4261d' : NAVY, 0.1 + 0.28 * down), 1);
  });
  return (
    `<clipPath id="tile"><rect width="${WIDTH}" height="${HEIGHT}" rx="30"/></clipPath>` +
    `<g clip-path="url(#tile)">${facets.join('')}</g>`
  );
}

const singer = person({
  skin: skinTones[1],
  hair: paintOf('#3a2140'),
  clothes: groupPaint(7),
  face: 'singing',
  sings: true,
  right: [40, 26, 60],
  cut: 'long',
});

const night = [mix(groups[4].shades[0], NAVY, 0.72)];

/**
 * Each entry is rendered as a picture of its own, which lets them all use the same clip id. The
 * key becomes the file name, and two of the keys are also looked for when the grey versions are
 * made.
 */
const tiles: Record<string, string> = {
  cards:
    ground(4) +
    card(night, posed(sized(1.5), turned(0, 0, -17), at(88, 116)), heartOf(2, 40)) +
    card(night, posed(sized(1.5), turned(0, 0, 15), at(192, 116)), heartOf(5, 40)) +
    card(night, posed(sized(1.66), at(140, 108)), heartOf(7, 42)),
  tv:
    ground(5) +
    television(
      posed(sized(1.28), turned(0, -10), at(140, 96)),
      `<rect x="-80" y="-50" width="160" height="100" fill="#241a63"/>${place(0, 0, 1, heartOf(4, 100))}` +
        place(0, 16, 0.5, singer),
      'screen',
    ),
  quiz:
    ground(3) +
    bubble(
      WHITE,
      posed(sized(1.42), turned(0, 12, -5), at(132, 96)),
      place(0, 0, 1.2, question(groups[5].shades[0], 9)),
    ) +
    star(24, 7, posed(turned(0, 0, 14), at(232, 44))) +
    bolt(1, posed(turned(0, 0, 14), at(238, 170))),
  prediction:
    ground(7) +
    crystal(4, posed(sized(1.36), at(140, 92)), place(0, 4, 1, heartOf(5, 46))) +
    star(20, 2, posed(turned(0, 0, -12), at(48, 62))) +
    star(15, 5, posed(turned(0, 0, 16), at(234, 48))) +
    star(13, 3, posed(turned(0, 0, 8), at(236, 146))),
};

/**
 * Returns the full-colour picture too, so that a grey version starts from that and not from the
 * reduced palette of the saved file.
 */
const save = async (name: string, width: number, height: number, content: string) => {
  const picture = await render(width, height, content).png().toBuffer();
  const png = { palette: true, quality: 95, effort: 10 };
  saveAsset(`img/${name}.png`, await sharp(picture).png(png).toBuffer());
  return { picture, png };
};

export async function drawMenuTiles(): Promise<void> {
  for (const [name, content] of Object.entries(tiles)) {
    const { picture, png } = await save(`menu/${name}`, WIDTH, HEIGHT, content);
    if (name !== 'tv' && name !== 'prediction') continue;
    // Nearly all colour is taken out, then each value is halved and raised by 112: black becomes
    // 112 and white about 239, which leaves little contrast. Blue gets 6 more for a cool grey. The
    // fourth pair, 1 and 0, keeps the alpha and with it the round corners.
    const dull = sharp(picture)
      .modulate({ saturation: 0.08 })
      .linear([0.5, 0.5, 0.5, 1], [112, 112, 118, 0]);
    saveAsset(`img/menu/${name}_disabled.png`, await dull.png(png).toBuffer());
  }
  // The signs have no ground, so they stay transparent around the figure.
  await save('menu/settings', 96, 96, cog(32, groupPaint(4), at(48, 48), WHITE));
  await save(
    'menu/faq',
    96,
    96,
    bubble(
      groupPaint(5),
      posed(sized(0.88), at(48, 40)),
      place(0, 0, 1.15, question('#ffffff', 10)),
    ),
  );
  await save('logo', 200, 200, place(100, 104, 1, brandHeart(192)));
}
