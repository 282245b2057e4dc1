/*
 * Writes the group pictures, the module that lists the icons by number, the onboarding cards and a
 * check mark. Icons combine every thing with every colouring, and their numbers follow from the
 * order of both lists, so a change to either order gives existing numbers other pictures.
 */
import { groupPaint } from '../../solids/paint';
import { saveAsset } from '../../tools/files';
import { place, render } from '../../tools/svg';
import { SIZE } from '../onboarding/scenery';
import { cards } from './onboarding';
import { things } from './things';

/** The viewer groups whose colours a thing has: one for most of it, one for the details. */
const COLOURINGS = [
  [5, 7],
  [3, 5],
  [7, 6],
  [4, 2],
  [6, 3],
  [2, 4],
];
const KINDS = Object.values(things);
/**
 * With 45 things and 6 colourings this makes 270 icons.
 */
const COUNT = KINDS.length * COLOURINGS.length;

/**
 * Each icon differs in thing and colours from the next one, and from the one below it in the
 * picker.
 */
function icon(index: number): string {
  const kind = index % KINDS.length;
  // Each full round through the things shifts the colouring by one, so over the six rounds a thing
  // gets each pair once. Index 46 is thing 1 in round 1 and takes pair (1 + 1) % 6 = 2.
  const [group, second] = COLOURINGS[(kind + Math.floor(index / KINDS.length)) % COLOURINGS.length];
  const drawn = KINDS[kind]({ a: groupPaint(group), b: groupPaint(second), group, second });
  return `<rect width="200" height="200" fill="#ffffff"/>${place(100, 100, 0.96, drawn.join(''))}`;
}

const table = (numbers: number[]) =>
  [
    '// Written by `npm run assets -- groups`.',
    '',
    '/** The pictures that a group can have, by their numbers. */',
    'export const groupIcons: Partial<Record<number, number>> = {',
    ...numbers.map((number) => `  ${number}: require('./img/groups/icon-${number}.png'),`),
    '};\n',
  ].join('\n');

const CHECK =
  '<circle cx="30" cy="30" r="30" fill="#82BE00"/>' +
  '<path d="M16 31L26 41L44 20" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/>';

export async function drawGroups(): Promise<void> {
  const save = async (name: string, side: number, content: string, colours: number, scale = 1) => {
    const options = { palette: true, colours, dither: 0, effort: 4, compressionLevel: 9 };
    const picture = await render(side, side, content, scale).png(options).toBuffer();
    saveAsset(`img/groups/${name}.png`, picture);
  };
  const numbers = Array.from({ length: COUNT }, (_, index) => index + 1);
  // File numbers start at 1, while icon() counts from 0.
  for (const number of numbers) await save(`icon-${number}`, 200, icon(number - 1), 128);
  saveAsset('groupIcons.ts', table(numbers));
  for (const [i, card] of cards.entries())
    await save(`onboarding${i + 1}`, SIZE, card(), 256, 0.85);
  await save('check', 60, CHECK, 32);
}
