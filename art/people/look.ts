/*
 * Turns short descriptions of people into looks, and invents such descriptions. Both ways share
 * one text format: inventedLook writes what readLook can read, so its word lists must stay within
 * the tables and lists that are checked here. An unknown word throws an error that names the
 * allowed ones, rather than giving a person without a colour or cut.
 */
import { pick, type Chance } from '../tools/random';
import type { Clothes } from './clothes';
import type { Look } from './figure';
import { cuts } from './hair';
import { hats } from './hats';
import { beards } from './head';
import { instruments } from './instruments';

const jaws = { woman: 0, girl: 0.1, boy: 0.3, person: 0.5, man: 0.85 };

const skins = {
  fair: '#F6D2B4',
  rosy: '#F0BFA0',
  olive: '#D9A070',
  tan: '#C08252',
  brown: '#8E5A3A',
  dark: '#65422F',
};

/**
 * These colours serve clothes as well as hair; hairs spreads them and then replaces black, brown
 * and white.
 */
const dyes = {
  black: '#26233A',
  navy: '#1F2A63',
  grey: '#9A98A6',
  silver: '#C9CCE0',
  white: '#F4F1F6',
  cream: '#F3E3C3',
  brown: '#6B4230',
  red: '#D9352A',
  orange: '#F47A20',
  yellow: '#FFBC21',
  gold: '#E0A32E',
  green: '#4FA52A',
  mint: '#15BF95',
  teal: '#0B7A85',
  blue: '#2487E0',
  purple: '#8A3CC8',
  pink: '#EE4FA8',
  wine: '#8C1F4B',
};

/** The natural hair colours; all others are dyed. */
const hairs = {
  ...dyes,
  black: '#2A2030',
  brown: '#553325',
  copper: '#B5551F',
  blond: '#E2B25A',
  white: '#E6E4EC',
};

/**
 * The object exists for its check: satisfies demands each garment of the type as a key, so one
 * that is missing or misspelt fails to compile.
 */
const garments = Object.keys({
  tee: 0,
  shirt: 0,
  jacket: 0,
  vest: 0,
  knit: 0,
  dress: 0,
  glitter: 0,
  stripes: 0,
} satisfies Record<Clothes['garment'], 0>) as Clothes['garment'][];

const EYES = ['#3B6EA8', '#4B7A4F', '#5A3A22', '#3A2A22', '#5C7C8C'];

function oneOf<Item extends string>(items: readonly Item[], word: string | undefined): Item {
  const found = items.find((item) => item === word);
  if (!found) throw new Error(`"${word}" is none of ${items.join(', ')}`);
  return found;
}

/**
 * Only the table's own keys are accepted, so a word such as "toString" throws instead of finding
 * something inherited.
 */
const valueIn = <Value>(table: Record<string, Value>, word: string | undefined): Value =>
  table[oneOf(Object.keys(table), word)];

/**
 * Reads a person from a text such as "man 34 fair, copper waves chin, navy jacket white, guitar":
 * who, hair and perhaps a beard, clothes and perhaps a second colour, and things.
 */
export function readLook(text: string, chance: Chance): Look {
  // Parts are split at a comma with a space, then into words. "navy jacket white" becomes three
  // words, and without the third the second colour is white.
  const [who, hair, clothes, ...things] = text.split(', ').map((part) => part.split(' '));
  // The jaw draws from chance before the eyes do. With a chance that repeats its numbers, another
  // order would change the faces of known people.
  const look: Look = {
    jaw: Math.min(1, valueIn(jaws, who[0]) + 0.15 * chance()),
    age: Number(who[1]),
    skin: valueIn(skins, who[2]),
    eyes: pick(EYES, chance),
    hair: valueIn(hairs, hair[0]),
    cut: oneOf(cuts, hair[1]),
    beard: hair[2] ? oneOf(beards, hair[2]) : undefined,
    colour: valueIn(dyes, clothes[0]),
    garment: oneOf(garments, clothes[1]),
    second: valueIn(dyes, clothes[2] ?? 'white'),
  };
  for (const [thing, kind] of things) {
    // The hat is tested first because its kind is the first word, as in "wide hat"; other things
    // are known by their first word alone. A later thing of the same sort replaces an earlier one.
    if (kind === 'hat') look.hat = oneOf(hats, thing);
    else if (thing === 'glasses') look.glasses = 'clear';
    else if (thing === 'shades') look.glasses = 'dark';
    else look.instrument = oneOf(instruments, thing);
  }
  return look;
}

const wordOf = (words: string, chance: Chance) => pick(words.split(' '), chance);

/** A random description of a person. */
export function inventedLook(chance: Chance): string {
  const isMan = chance() < 0.5;
  // For a chance from 0 up to but not including 1, this gives ages from 18 to 62.
  const age = 18 + Math.floor(chance() * 45);
  const skin = wordOf('fair rosy olive tan brown dark', chance);
  // Black is listed twice to make it more likely.
  const hair = wordOf('black black brown copper blond', chance);
  const cut = isMan
    ? wordOf('crop quiff side mop curls afro bald', chance)
    : wordOf('long waves bob parted fringe bun pony curls afro braids', chance);
  const beard = isMan && chance() < 0.4 ? ` ${pick(beards, chance)}` : '';
  const colour = wordOf('navy red orange yellow green mint blue purple pink', chance);
  const garment = wordOf('tee shirt jacket knit stripes vest', chance);
  return `${isMan ? 'man' : 'woman'} ${age} ${skin}, ${hair} ${cut}${beard}, ${colour} ${garment}`;
}
