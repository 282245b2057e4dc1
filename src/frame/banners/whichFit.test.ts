/*
 * Runs `whichFit` on small stacks of banners, all with a room of 190, and checks both what shows
 * and what waits.
 */
import { whichFit } from './whichFit';

/**
 * `new` has no height here on purpose: it stands for a banner that isn't measured yet.
 */
const heights = { teaser: 60, trophy: 150, rank: 180, welcome: 50, poster: 300 };

/**
 * Lists of keys are written as words with spaces between. In "but only for what can show",
 * `welcome` leaves 190 - 50 = 140, too little for `trophy` with 150, so `teaser` with 60 may stay.
 */
const cases: [
  what: string,
  keys: string,
  shown: string,
  seen: string,
  fit: string,
  next: string,
][] = [
  ['what is new is measured first', 'teaser new', '', '', 'teaser', 'new'],
  ['unless nothing else shows', 'new welcome', '', '', 'new', 'welcome'],
  ['and then it is alone until then', 'new welcome', 'new', '', 'new', 'welcome'],
  ['the most important one is first', 'trophy rank welcome', '', '', 'trophy', 'rank'],
  ['small ones share the room', 'teaser welcome', '', '', 'teaser welcome', ''],
  ['nothing overtakes what waits', 'teaser rank welcome', 'teaser', '', 'teaser', 'rank'],
  ['what shows stays, whatever comes', 'teaser rank', 'rank', '', 'rank', 'teaser'],
  ['one shows, however high it is', 'poster welcome', '', '', 'poster', 'welcome'],
  ['what has no time limit makes room', 'teaser trophy', 'teaser', 'teaser', 'trophy', 'teaser'],
  [
    'but only for what can show',
    'teaser trophy welcome',
    'teaser welcome',
    'teaser',
    'teaser welcome',
    'trophy',
  ],
  ['and not while that is measured', 'teaser new', 'teaser', 'teaser', 'teaser', 'new'],
];

const list = (words: string) => words.split(' ').filter(Boolean);

test.each(cases)('%s', (_what, keys, shown, seen, fit, next) => {
  const place = { keys: list(keys), shown: list(shown), seen: list(seen), heights, room: 190 };
  expect(whichFit(place)).toEqual({ fitting: list(fit), next: next || undefined });
});
