/*
 * Draws three square avatar pictures, each a person's bust on a pale faceted ground: a glad one, a
 * faded one and one with long hair and a heart. `bust` and `ground` return SVG text, which is
 * joined with the ground first so that the person lies on top.
 */
import { person, type Person } from '../figures/person';
import { heartOf } from '../figures/robot';
import type { Paint } from '../solids/paint';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';

const SIZE = 300;
const SKIN: Paint = ['#8489ba', '#a5a9d2', '#c8cbe6', '#dfe1f2', '#eff0fa'];
const HAIR: Paint = ['#2c3069', '#3f4483', '#575da0', '#757bb9', '#979cd0'];
const CLOTHES: Paint = ['#4b509a', '#666cb4', '#8388ca', '#a0a4dc', '#bdc0ea'];

/**
 * Moves each tone 72 % of the way to a pale grey blue, which keeps the order of the tones but
 * leaves little contrast.
 */
const fade = (paint: Paint) => paint.map((colour) => mix(colour, '#e3e5f1', 0.72));

function ground(from: string, to: string): string {
  // A new source with the same seed gives all three pictures the same facets, so only their
  // colours differ.
  const random = randomFrom(5);
  return mesh(SIZE, SIZE, 96, random)
    .map((corners) => {
      // A facet's middle may lie outside the page, so its height is held between 0 and 1.
      const down = Math.min(1, Math.max(0, middleOf(corners)[1] / SIZE));
      return facet(corners, mix(from, to, 0.75 * down + 0.25 * random()), 0.8);
    })
    .join('');
}

async function save(name: string, content: string): Promise<void> {
  const picture = render(SIZE, SIZE, content).flatten();
  saveAsset(name, await picture.png({ palette: true, quality: 95, effort: 10 }).toBuffer());
}

/**
 * The wish is spread last, so it can replace the standard paints, as the faded bust does.
 */
const bust = (wish: Partial<Person>) =>
  place(150, 184, 1.55, person({ skin: SKIN, hair: HAIR, clothes: CLOTHES, ...wish }));

export async function drawAvatars(): Promise<void> {
  const shown = bust({ face: 'glad', head: [0, -8, 3] });
  const loading = bust({
    skin: fade(SKIN),
    hair: fade(HAIR),
    clothes: fade(CLOTHES),
    head: [0, -8, 3],
  });
  const own =
    bust({ face: 'glad', head: [0, 9, -4], cut: 'long' }) + place(178, 266, 1, heartOf(5, 38, 6));
  await save('avatar/avatar.png', ground('#f4f5fb', '#c9cde6') + shown);
  await save('avatar/avatar_a.png', ground('#f4f5fb', '#e3e5f1') + loading);
  await save('img/default_avatar.png', ground('#fdf1f9', '#d9c8ee') + own);
}
