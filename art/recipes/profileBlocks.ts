/*
 * Draws two coloured bands, a group of viewers and the quiz logo, and saves them under the file
 * names that serve as keys. The ending of a key must fit the encoder chosen beside it. The logo is
 * centred on x 150, half of its area's width, which is why half of the word's width at scale 0.68
 * is subtracted there.
 */
import { groups, NAVY } from '../brand/palette';
import { word, widthOf } from '../brand/wordmark';
import { threeViewers } from '../figures/crowd';
import { bubble, question, star } from '../figures/things';
import { groupPaint } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';

const WIDTH = 1170;
const HEIGHT = 300;

/** Facets that change from one group's colour to another's, dark enough for white text. */
function band(left: number, right: number): string {
  // The seed depends on both groups and their order: 5 and 6 give 56.
  const random = randomFrom(left * 10 + right);
  const facets = mesh(WIDTH, HEIGHT, 150, random).map((corners) => {
    // Share of the right colour, 0.5 for a facet around x 585. The clamp keeps it from 0 to 1
    // should a middle fall outside the width.
    const across = Math.min(1, Math.max(0, middleOf(corners)[0] / WIDTH));
    const tint = mix(groups[left].shades[0], groups[right].shades[0], across);
    return facet(corners, mix(tint, NAVY, 0.34 + 0.16 * random()));
  });
  return facets.join('');
}

/** For an area of 300 by 216. */
export const quizLogo = () =>
  bubble(
    groupPaint(5),
    posed(sized(1.15), turned(0, 12, -6), at(150, 56)),
    place(0, 0, 1.15, question('#ffffff', 9)),
  ) +
  star(19, 7, posed(turned(0, 0, -14), at(52, 62))) +
  star(15, 2, posed(turned(0, 0, 14), at(246, 44))) +
  place(150 - widthOf('QUIZ') * 0.34, 130, 0.68, word('QUIZ', '#ffffff', 26));

/** The pictures of a profile's statistics. */
export async function drawProfileBlocks(): Promise<void> {
  const jpeg = { quality: 86, mozjpeg: true };
  const png = { palette: true, quality: 95, effort: 10 };
  const pictures = {
    'account/favsong.jpg': render(WIDTH, HEIGHT, band(5, 6)).jpeg(jpeg),
    'account/favbg.jpg': render(WIDTH, HEIGHT, band(4, 3)).jpeg(jpeg),
    'account/ppl.png': render(200, 200, place(100, 100, 1, threeViewers())).png(png),
    'quiz/logo_small.png': render(300, 216, quizLogo()).png(png),
  };
  for (const [name, picture] of Object.entries(pictures)) {
    saveAsset(`img/${name}`, await picture.toBuffer());
  }
}
