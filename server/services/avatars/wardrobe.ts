/*
 * Lists what an avatar can wear and turns a viewer's choices into drawings in painting order. A
 * category holds items, and an item holds its drawings, which are ordered only when somebody asks
 * for their SVG. `itemIn` finds an item both when choices are checked and when `layersOf` collects
 * the layers. Outfits store category and item ids, so changing an id breaks the outfits that use
 * it.
 */
import { orderLayer } from '../../../art/avatar/orderLayer';
import type { PartOrder } from '../../../art/avatar/parts';

type Colours = Record<string, string>;

export interface Drawing {
  /** The file's name. Phones fetch a changed drawing only if it has a new name. */
  name: string;
  /** The layer of this drawing, if it isn't that of its category. */
  z?: number;
  svg: () => Promise<string>;
}

export interface Item {
  id: number;
  drawings: Drawing[];
  /**
   * From the variant's name, as an outfit stores it, to its colour.
   */
  variants?: Colours;
  unlockable?: true;
}

export interface Category {
  id: string;
  name: string;
  /**
   * Higher numbers are painted later and cover lower ones: clothes at 30 lie over the body at 20.
   */
  z: number;
  items: Item[];
}

const skins = {
  Pale: '#F9D9BF',
  Rosy: '#F3BE9F',
  Olive: '#DFA676',
  Tan: '#C58655',
  Brown: '#97603D',
  Dark: '#6D4630',
};
const hairs = {
  Black: '#332A3A',
  Brown: '#633C29',
  Copper: '#BE5B22',
  Blond: '#E9BB62',
  Grey: '#A3A1AE',
  White: '#ECEAF1',
  Pink: '#EE4FA8',
  Blue: '#2487E0',
  Mint: '#15BF95',
  Purple: '#8A3CC8',
};
const dyes = {
  Red: '#E23B2E',
  Orange: '#F47A20',
  Yellow: '#FFBC21',
  Green: '#4FA52A',
  Mint: '#15BF95',
  Blue: '#2487E0',
  Navy: '#27347A',
  Purple: '#8A3CC8',
  Pink: '#EE4FA8',
  Black: '#302D45',
  White: '#F4F1F6',
};

function drawing(name: string, colour: string, part: PartOrder): Drawing {
  let drawn: Promise<string> | undefined;
  function svg() {
    // Later calls share the first promise, so a drawing is ordered once, even if several requests
    // arrive together.
    drawn ??= orderLayer({ part, colour });
    // Forgets a failed order so that the next call tries again. The current caller still gets the
    // failure, because the original promise is returned.
    drawn.catch(() => (drawn = undefined));
    return drawn;
  }
  return { name: `${name}.svg`, svg };
}

/**
 * The choice to wear nothing in a category: a valid item that adds no layer.
 */
const nothing = (id: number): Item => ({ id, drawings: [] });

/**
 * Less than the body's 20, so the back of long hair is hidden by head and shoulders.
 */
const BEHIND_THE_BODY = 10;
/**
 * The position in the two lists sets the id: "crop" is 201, "crest" 207 and "pony", the first long
 * one, 211. Adding a cut anywhere but at the end of `LONG` shifts the ids after it.
 */
const SHORT = [
  'crop',
  'side',
  'quiff',
  'mop',
  'curls',
  'afro',
  'crest',
  'tied',
  'bun',
  'buns',
] as const;
const LONG = ['pony', 'bob', 'parted', 'long', 'waves', 'fringe', 'braids', 'scarf'] as const;

const haircuts = [...SHORT, ...LONG].map((cut, index): Item => {
  const id = 201 + index;
  const colour = cut === 'scarf' ? hairs.Purple : hairs.Brown;
  const front = drawing(`hair-${id}`, colour, ['frontHair', cut]);
  // Made for short cuts too, but then dropped. This costs no drawing, since nothing is ordered
  // before `svg` is called.
  const back = drawing(`hair-${id}-back`, colour, ['backHair', cut]);
  const isLong = index >= SHORT.length;
  return {
    id,
    variants: hairs,
    drawings: isLong ? [front, { ...back, z: BEHIND_THE_BODY }] : [front],
  };
});

/**
 * Makes items with one drawing each, named by category and id, such as "hat-504.svg".
 */
const single = (
  category: string,
  variants: Colours,
  rows: [id: number, colour: string, part: PartOrder][],
) =>
  rows.map(([id, colour, part]): Item => ({
    id,
    variants,
    drawings: [drawing(`${category}-${id}`, colour, part)],
  }));

const FREE_HAT = 501;
const hats = single('hat', dyes, [
  [504, dyes.Black, ['headwear', 'top', '#E0A32E']],
  [503, dyes.White, ['headwear', 'captain', '#1F2A63']],
  [502, dyes.Orange, ['headwear', 'wide', '#4A2C20']],
  [FREE_HAT, dyes.Red, ['headwear', 'beanie', '#F4F1F6']],
  [505, dyes.Yellow, ['headwear', 'crown', '#EE2BAD']],
]).map((hat): Item => (hat.id === FREE_HAT ? hat : { ...hat, unlockable: true }));

/**
 * The order here is that of the list sent to the app, not of painting: hair comes before the
 * beard, though its `z` of 50 puts it above the beard's 40.
 */
export const wardrobe: Category[] = [
  {
    id: 'body',
    name: 'Hudfärg',
    z: 20,
    items: single('body', skins, [[1, skins.Pale, ['body']]]),
  },
  {
    id: 'clothes',
    name: 'Kläder',
    z: 30,
    items: single('clothes', dyes, [
      [101, dyes.Red, ['clothes', 'tee']],
      [102, dyes.Blue, ['clothes', 'shirt']],
      [103, dyes.Yellow, ['clothes', 'knit']],
      [104, dyes.Navy, ['clothes', 'jacket']],
      [105, dyes.Green, ['clothes', 'vest']],
      [106, dyes.Pink, ['clothes', 'dress']],
      [107, dyes.Purple, ['clothes', 'glitter']],
      [108, dyes.Mint, ['clothes', 'stripes']],
    ]),
  },
  { id: 'hair', name: 'Hår', z: 50, items: [nothing(-2), ...haircuts] },
  {
    id: 'beard',
    name: 'Skägg',
    z: 40,
    items: [
      nothing(-3),
      ...single('beard', hairs, [
        [301, hairs.Brown, ['beard', 'full']],
        [302, hairs.Brown, ['beard', 'moustache']],
        [303, hairs.Brown, ['beard', 'chin']],
      ]),
    ],
  },
  {
    id: 'glasses',
    name: 'Glasögon',
    z: 60,
    items: [
      nothing(-4),
      ...single('glasses', dyes, [
        [401, dyes.Black, ['eyewear', false]],
        [402, dyes.Black, ['eyewear', false, 0.68]],
        [403, dyes.Black, ['eyewear', true]],
      ]),
    ],
  },
  { id: 'hat', name: 'Hattar', z: 70, items: [nothing(-1), ...hats] },
  { id: 'unlocked', name: 'Upplåsta', z: 0, items: [] },
];

/**
 * Keyed by the category's id. A category that is left out isn't drawn.
 */
export type Choices = Record<string, { item: number; variant: string }>;

/** Lo begins with an outfit that resembles her portrait, all others without one. */
export const outfitsAtStart: Record<string, Choices | undefined> = {
  lo: {
    body: { item: 1, variant: 'Rosy' },
    clothes: { item: 103, variant: 'Yellow' },
    hair: { item: 202, variant: 'Brown' },
  },
};

/**
 * Compares strictly, so the text "501" finds no item. An unknown category or id gives undefined.
 */
export const itemIn = (category: string, id: unknown) =>
  wardrobe.find((one) => one.id === category)?.items.find((item) => item.id === id);

/** The drawings of an outfit with their colours, from the back to the front. */
export function layersOf(choices: Choices) {
  const layers = wardrobe
    .flatMap(({ id, z: base }) => {
      const item = itemIn(id, choices[id]?.item);
      // A drawing's own `z` wins over its category's. For haircut 211 the front gets 50 and the
      // back 10. The variant is text from outside, so it is looked up in a Map: on a plain object,
      // "constructor" would find an inherited property. An unlisted name gives no colour.
      return (item?.drawings ?? []).map(({ svg, z }, place) => ({
        svg,
        colour: new Map(Object.entries(item?.variants ?? {})).get(choices[id].variant),
        z: z ?? base + (place ? 10 : 0),
      }));
    })
    .sort((one, other) => one.z - other.z);
  // `Promise.all` keeps the sorted order, whichever drawing is ready first.
  return Promise.all(layers.map(async ({ svg, colour }) => ({ svg: await svg(), colour })));
}
