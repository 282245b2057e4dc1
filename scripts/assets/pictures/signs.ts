/*
 * Saves a globe in white and in navy, and a heart for each of the seven viewer groups. The order
 * of `HEARTS` carries meaning: the position plus one is the group whose heart is drawn, so moving
 * a name gives its file another heart.
 */
import { saveAsset } from '../files';
import { heartOf } from '../figures/robot';
import { NAVY } from '../palette';
import { place, render } from '../svg';

/**
 * With half the stroke the circle reaches 29 + 2.5 = 31.5 from the middle, which leaves 4.5 free
 * at each edge of the 72.
 */
const globe = (colour: string) =>
  `<g fill="none" stroke="${colour}" stroke-width="5" stroke-linecap="round">` +
  '<circle cx="36" cy="36" r="29"/><ellipse cx="36" cy="36" rx="13" ry="29"/>' +
  '<path d="M10 26H62M10 46H62"/></g>';

// The viewer groups 1 to 7.
const HEARTS = ['yellowgreen', 'turquoise', 'blue', 'purple', 'pink', 'red', 'orange'];

/** Small signs that stand beside texts. */
export async function drawSigns(): Promise<void> {
  const save = async (name: string, width: number, height: number, content: string) =>
    saveAsset(name, await render(width, height, content).png({ effort: 10 }).toBuffer());

  await save('img/signin/globe.png', 72, 72, globe('#ffffff'));
  await save('img/signin/globe_black.png', 72, 72, globe(NAVY));
  for (const [i, name] of HEARTS.entries())
    await save(`img/allmini/${name}-heart.png`, 120, 106, place(60, 53, 1, heartOf(i + 1, 118)));
}
