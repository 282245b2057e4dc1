/*
 * Draws the app's icons and its splash picture as PNG files, from a heart in many colours, a plain
 * white one and a dark faceted ground. Everything is laid out on a page of 1024 units, and `save`
 * passes on a scale for smaller files.
 */
import { brandColours } from '../brand/brandHeart';
import { heart, HEART_HEIGHT, HEART_WIDTH, heartOutline } from '../brand/heart';
import { NAVY } from '../brand/palette';
import { wordmark, WORDMARK_WIDTH } from '../brand/wordmark';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';

const SIZE = 1024;

/** The heart with the colours of all groups, its middle at 0,0. */
export const brandHeart = (width: number, seam = 0.5) => {
  const scale = width / HEART_WIDTH;
  // The whole heart is scaled afterwards, so the seam is divided by that scale to keep its width
  // in page units.
  const facets = heart.map(({ points }, i) => facet(points, brandColours[i], seam / scale));
  return place((-HEART_WIDTH / 2) * scale, (-HEART_HEIGHT / 2) * scale, scale, facets.join(''));
};

const plainHeart = (width: number) => {
  const scale = width / HEART_WIDTH;
  const shape = facet(heartOutline, '#ffffff', 0);
  return place((-HEART_WIDTH / 2) * scale, (-HEART_HEIGHT / 2) * scale, scale, shape);
};

function night(): string {
  // The seed is fixed, so each call gives the same facets.
  const random = randomFrom(31);
  return mesh(SIZE, SIZE, 300, random)
    .map((corners) => {
      const [x, y] = middleOf(corners);
      // 1 in the middle and 0 from 640 units away, which only the corners reach. The violet part
      // of a facet therefore lies between 0.1 and 0.5.
      const near = Math.max(0, 1 - Math.hypot(x - 512, y - 512) / 640);
      return facet(corners, mix(NAVY, '#5b3bd0', 0.1 + 0.3 * near + 0.1 * random()), 1.5);
    })
    .join('');
}

export async function drawAppIcons(): Promise<void> {
  const save = async (name: string, content: string, size = SIZE, page = SIZE) => {
    const picture = render(page, page, content, size / page);
    saveAsset(
      `app/${name}.png`,
      await picture.png({ palette: true, quality: 98, effort: 10 }).toBuffer(),
    );
  };
  const centred = (content: string) => place(512, 530, 1, content);

  await save('icon', night() + centred(brandHeart(690)));
  // Android cuts its icons to a shape of its own. Only the middle two thirds always show.
  await save('androidFront', centred(brandHeart(500)));
  await save('androidBack', night(), 432);
  await save('androidPlain', centred(plainHeart(500)), 432);
  await save('notification', centred(plainHeart(940)), 96);
  // At 64 pixels a seam of 12 units is still 0.75 pixels wide.
  await save('favicon', centred(brandHeart(1000, 12)), 64);
  // Makes the wordmark 540 wide. Placed at 242 it ends at 782, so its middle is at 512.
  const scale = 540 / WORDMARK_WIDTH;
  await save(
    'splash',
    place(512, 440, 1, brandHeart(430)) + place(242, 720, scale, wordmark('#ffffff')),
  );
}
