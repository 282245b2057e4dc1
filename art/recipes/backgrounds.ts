/*
 * Draws the page backgrounds as JPEG files: a light and a dark one for each group, and a general
 * one. All have the same facets, a mesh from a fixed seed with a large turned heart over it. Only
 * the colours change, with the group, the shade and how far down a facet lies.
 */
import { heart, HEART_HEIGHT, HEART_WIDTH, type Point } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { colourOf, mix, toneOf } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, render } from '../tools/svg';

const WIDTH = 1080;
const HEIGHT = 2340;
const HEART_SCALE = 1.72;
const HEART_AT: Point = [600, 640];
const HEART_TURN = -0.24;

const inHeartPlace = ([x, y]: Point): Point => {
  // Measured from the heart's middle, so that it turns and grows around that point, which lands
  // exactly on HEART_AT.
  const [dx, dy] = [x - HEART_WIDTH / 2, y - HEART_HEIGHT / 2];
  return [
    HEART_AT[0] + HEART_SCALE * (dx * Math.cos(HEART_TURN) - dy * Math.sin(HEART_TURN)),
    HEART_AT[1] + HEART_SCALE * (dx * Math.sin(HEART_TURN) + dy * Math.cos(HEART_TURN)),
  ];
};

/** The facets of the page: a quiet ground, and on it a heart that is larger than the page. */
function facets(): { corners: Point[]; shade: number; inHeart: boolean }[] {
  const random = randomFrom(11);
  const ground = mesh(WIDTH, HEIGHT, 420, random).map((corners) => ({
    corners,
    shade: Math.floor(random() * 4),
    inHeart: false,
  }));
  const inside = heart.map(({ points, shade }) => ({
    corners: points.map(inHeartPlace),
    shade,
    inHeart: true,
  }));
  // The heart comes last because later facets cover earlier ones.
  return [...ground, ...inside];
}

// Dark yellow looks like mud, so the warm groups become more red when they are dark.
const DARK_HUE: Record<number, number> = { 7: -0.045, 6: -0.01, 1: 0.03 };

function colour(group: number, isDark: boolean, shade: number, inHeart: boolean, down: number) {
  const { shades } = groups[group];
  const { chroma, hue } = toneOf(shades[shade]);
  // Shades 0 to 3 become steps from -1.5 to 1.5, but only -0.9 to 0.9 on the ground, which keeps
  // it quieter than the heart.
  const step = (shade - 1.5) * (inHeart ? 1 : 0.6);
  if (isDark) {
    // The hue starts from the group's first shade, not the facet's own, so dark facets stay close
    // together in hue.
    const deep = colourOf({
      light: (inHeart ? 0.475 : 0.41) + 0.02 * step,
      chroma: chroma * (inHeart ? 1 : 0.8),
      hue: toneOf(shades[0]).hue + (DARK_HUE[group] ?? 0) - 0.006 * step,
    });
    // From top to bottom the navy part grows from 0.05 to 0.65 in the heart and from 0.25 to 0.85
    // on the ground.
    return mix(deep, NAVY, (inHeart ? 0.05 : 0.25) + 0.6 * down);
  }
  // Towards the bottom the facets become lighter and lose up to 55 % of their chroma.
  return colourOf({
    light: (inHeart ? 0.86 : 0.91) + 0.045 * down + 0.018 * step,
    chroma: chroma * (inHeart ? 0.5 : 0.32) * (1 - 0.55 * down),
    hue,
  });
}

export function background(group: number, isDark: boolean): string {
  return facets()
    .map(({ corners, shade, inHeart }) => {
      const down = Math.min(1, Math.max(0, middleOf(corners)[1] / HEIGHT));
      return facet(corners, colour(group, isDark, shade, inHeart, down), 1.5);
    })
    .join('');
}

const save = async (name: string, content: string) =>
  saveAsset(
    name,
    await render(WIDTH, HEIGHT, content)
      .jpeg({ quality: 86, chromaSubsampling: '4:4:4', mozjpeg: true })
      .toBuffer(),
  );

export async function drawBackgrounds(): Promise<void> {
  // The general background is the same picture as the light one of group 0.
  await save('img/background.jpg', background(0, false));
  for (let group = 0; group < groups.length; group++) {
    await save(`img/jury/bg-${group}-1.jpg`, background(group, false));
    await save(`img/jury/bg-${group}-1_dark.jpg`, background(group, true));
  }
}
