/*
 * Draws a dark singer before a lit stage and saves the scene in three shapes as JPEG files in
 * img/artists. The singer is built once while the module loads; `drawUnknownArtist` fits the stage
 * and two rows of listeners around it for each shape.
 */
import { crowd } from '../figures/crowd';
import { person } from '../figures/person';
import { stage } from '../figures/stage';
import { saveAsset } from '../tools/files';
import { place, render } from '../tools/svg';

/**
 * Skin, clothes and hair share these shades, so the singer is a silhouette without features of a
 * certain person.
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

/** The shape's name, its width and height, and the position of the singer's chin. */
const forms: [name: string, width: number, height: number, y: number][] = [
  ['square', 500, 500, 250],
  ['rect', 750, 500, 250],
  ['card', 500, 700, 346],
];
const SIZE = 1.45;

export async function drawUnknownArtist(): Promise<void> {
  for (const [name, width, height, y] of forms) {
    const lights = stage({ width, height, heart: [width / 2, y - 14, 430] });
    // Wider pictures get more people: a width of 500 gives rows of 4 and 3, and 750 gives 6 and 5.
    const listeners = crowd(width, [
      { y: y + 208, people: Math.round(width / 125), size: 0.84, colour: '#2b2072' },
      { y: y + 290, people: Math.round(width / 166), size: 1.1, colour: '#1a1650' },
    ]);
    const scene = lights + place(width / 2 + 6, y, SIZE, singer) + listeners;
    const jpeg = { quality: 86, chromaSubsampling: '4:4:4', mozjpeg: true };
    const picture = await render(width, height, scene).jpeg(jpeg).toBuffer();
    saveAsset(`img/artists/9999_${name}.jpg`, picture);
  }
}
