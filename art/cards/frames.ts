/*
 * Builds the SVG of both sides of a card from a `Look`. The front clips the pattern to a frame
 * around an opening, which nothing here fills, and then adds the line and the band for the text.
 * The back lays a plain area over the same pattern. Both go through `onCard`, which cuts whatever
 * reaches beyond the rounded card.
 */
import { colourOf, mix, toneOf } from '../tools/colour';
import { drawing } from '../tools/drawing';
import { mesh, middleOf } from '../tools/mesh';
import { chanceOf } from '../tools/random';
import { facet } from '../tools/svg';
import type { Look } from './looks';
import { CARD, motifs } from './motifs';

const [WIDTH, HEIGHT] = CARD;
/** The artist's picture fills the card down to here. */
const BAND = HEIGHT * 0.8;
const EDGE = 42;

/** Cuts one corner. `along` and `across` are the sides of a square corner. */
function cornerOf(kind: Look['corner'], along: number[], across: number[]): string {
  const [x, y] = [along[0] + across[0], along[1] + across[1]];
  const radius = Math.abs(x);
  // A cut of 0 ends here for every kind and leaves a square corner.
  if (kind === 'slant' || !radius) return `l${x} ${y}`;
  if (kind === 'steps') {
    const step = [along, across].map(([dx, dy]) => `l${dx / 3} ${dy / 3}`);
    // Going across before along keeps the stairs on the window's side of the diagonal. A cut of 78
    // gives three stairs of 26.
    return `${step[1]}${step[0]}`.repeat(3);
  }
  // The window is traced clockwise, so sweep 1 bulges towards the corner and 0 bends into the
  // window.
  return `a${radius} ${radius} 0 0 ${kind === 'round' ? 1 : 0} ${x} ${y}`;
}

function windowOf({ corner, cut: [top, low] }: Look): string {
  // The window is 666 wide. A top cut above 333 would make its upper edge run backwards.
  const [left, right, bottom] = [EDGE, WIDTH - EDGE, BAND - 18];
  return (
    `M${left} ${EDGE + top}${cornerOf(corner, [0, -top], [top, 0])}` +
    `H${right - top}${cornerOf(corner, [top, 0], [0, top])}` +
    `V${bottom - low}${cornerOf(corner, [0, low], [-low, 0])}` +
    `H${left + low}${cornerOf(corner, [-low, 0], [0, -low])}Z`
  );
}

const patternOf = ({ ground, motif, colours }: Look) =>
  `<rect width="${WIDTH}" height="${HEIGHT}" fill="${ground}"/>` +
  motifs[motif](colours, chanceOf(motif + ground));

/** Facets in all colours of the rainbow, about as light as the ground. */
function shimmer(light: number, chroma: number): string {
  const chance = chanceOf('foil');
  return mesh(WIDTH, HEIGHT, 62, chance)
    .map((triangle) => {
      const [x, y] = middleOf(triangle);
      // The hue drifts diagonally, by 1 for every 620 of x + y, and the chance blurs its bands.
      const hue = (x + y) / 620 + chance() * 0.18;
      return facet(triangle, colourOf({ light: light + (chance() - 0.5) * 0.12, chroma, hue }));
    })
    .join('');
}

const ROUNDED = `<clipPath id="card"><rect width="${WIDTH}" height="${HEIGHT}" rx="13"/></clipPath>`;
const onCard = (content: string) =>
  drawing(CARD, WIDTH, `${ROUNDED}<g clip-path="url(#card)">${content}</g>`);

/** A frame around the artist's picture, above a plain band for the headline. */
export function cardFront(look: Look, isFoil = false): string {
  const { band, line, ground } = look;
  const opening = windowOf(look);
  const isDark = toneOf(band).light < 0.5;
  // The tag is left open on purpose: it is closed once as a clip path and once with a fill.
  const bandArea = `<rect y="${BAND}" width="${WIDTH}" height="${HEIGHT - BAND}"`;
  const foilOnFrame = isFoil ? `<g opacity="0.42">${shimmer(0.86, 0.15)}</g>` : '';
  const onBand = isFoil
    ? shimmer(isDark ? 0.34 : 0.92, isDark ? 0.11 : 0.07)
    : `<g opacity="0.07">${motifs[look.motif](look.colours, chanceOf(band))}</g>`;
  // With `evenodd`, the opening is a hole in the clip of the frame. The line is drawn after the
  // pattern and outside that clip, or its inner half would be lost. Of the outermost stroke, 6
  // wide, the card's edge leaves 3.
  return onCard(
    `<clipPath id="frame"><path clip-rule="evenodd" d="M0 0H${WIDTH}V${HEIGHT}H0Z${opening}"/></clipPath>` +
      `<clipPath id="band">${bandArea}/></clipPath>` +
      `<g clip-path="url(#frame)">${patternOf(look)}${foilOnFrame}</g>` +
      `<path d="${opening}" fill="none" stroke="${line}" stroke-width="8" stroke-linejoin="round"/>` +
      `${bandArea} fill="${band}"/><g clip-path="url(#band)">${onBand}</g>` +
      `<rect width="${WIDTH}" height="${HEIGHT}" rx="13" fill="none" stroke="${mix(ground, '#000000', 0.12)}" stroke-width="6"/>`,
  );
}

/** The back of a card: the front's pattern around a plain area for the facts. */
export const cardBack = (look: Look): string =>
  onCard(
    patternOf(look) +
      `<rect x="20" y="28" width="${WIDTH - 40}" height="${HEIGHT - 96}" rx="22" ` +
      `fill="${look.back ?? look.band}" stroke="${look.line}" stroke-width="5"/>`,
  );
