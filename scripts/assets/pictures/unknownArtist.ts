/*
 * Draws one dark singer in front of a lit stage, in three page forms. The singer's markup is made
 * once, when the module loads, and each form only places and enlarges it.
 */
import { saveAsset } from '../files';
import { person } from '../figures/person';
import { stage } from '../figures/stage';
import { place, render } from '../svg';

/**
 * Skin, clothes and hair share these shades, so the figure reads as a silhouette.
 */
const SHADED = ['#0a0d30', '#10143f', '#191c55', '#2a2874', '#5a45b4'];

const singer = person({
  skin: SHADED,
  clothes: SHADED,
  hair: SHADED,
  sings: true,
  right: [40, 26, 60],
  left: [-88, -34, 10],
  head: [-8, -20, 7],
});

/** Form, page, where the singer's chin is, and how large the singer is. */
const forms: [name: string, width: number, height: number, x: number, y: number, size: number][] = [
  ['square', 500, 500, 256, 262, 2],
  ['rect', 750, 500, 381, 262, 2],
  ['card', 500, 700, 256, 390, 2.4],
];

export async function drawUnknownArtist(): Promise<void> {
  for (const [name, width, height, x, y, size] of forms) {
    // The stage's heart follows the singer's size: for the card it is at y 390 - 30 * 2.4 = 318
    // and measures 456.
    const lights = stage({ width, height, heart: [width / 2, y - 30 * size, 190 * size] });
    const picture = render(width, height, lights + place(x, y, size, singer));
    const jpeg = picture.jpeg({ quality: 86, chromaSubsampling: '4:4:4', mozjpeg: true });
    saveAsset(`img/artists/9999_${name}.jpg`, await jpeg.toBuffer());
  }
}
