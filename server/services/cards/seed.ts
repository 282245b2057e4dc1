import { songsOf } from '../../contest/seasonFiles';
import { seasons } from '../../seed';

export interface CardSeed {
  artist: string;
  song: string;
  writers: string;
  competition: string;
  /** The artist's number. It decides, with the album's `pictures`, how the artist looks. */
  face: number;
  theme: string;
  variant?: string;
  badges?: string[];
}

export interface AlbumSeed {
  /** The album's number. A card's id is 100 times this number, plus the card's own number. */
  id: number;
  name: string;
  short: string;
  /** The version of the artists' pictures, as in `SeasonSeed`. */
  pictures: number;
  cards: CardSeed[];
}

/** The cards of a whole season, in the order of its line-up. */
function ofSeason(seasonId: number, theme: string): Pick<AlbumSeed, 'pictures' | 'cards'> {
  const { pictures, competitions } = seasons.find(({ id }) => id === seasonId)!;
  const cards = competitions.flatMap((competition, index) =>
    songsOf(competition).map(({ artist, song, writers }, place) => ({
      artist,
      song,
      writers,
      competition: `${competition.name}, ${competition.city}`,
      face: 10 * (index + 1) + place + 1,
      theme,
    })),
  );
  return { pictures, cards };
}

/**
 * One line for each card: artist | song | writers | theme | variant | badges.
 */
const classics = `
  Gullan Gnistra | Twist på bryggan | G. Gnistra, S. Taktén | 60 | | hof esc spc
  Lasse Lavalampa | Manchesterhjärta | L. Lavalampa | 70
  Neon-Nina | Axelvaddar av guld | N. Neonius, K. Trumbäck | 80 | foil
  Pojkarna Pixel | Ring mig på hemtelefon | Pojkarna Pixel | 90 | | esc
  Milla Millennium | Sista sms:et | M. Millén, J. Knappsats | 00
  Rico Rosenrasande | Fläkten i håret | R. Rosenrasande | 04
  Tove Tallkotte | Barfota i barr | T. Tallkotte, E. Mossfeldt | 10
  Basse Basgång | Vänta på droppet | B. Basgång | 15
  Duo Passkontroll | Tolv tåg till dig | I. Stämpel, O. Visum | ESC | | esc
  Doris Diamantdamm | Ridån går aldrig ner | D. Diamantdamm | HOF | | hof
  Folke Fäbodvall | Polska för en ko | F. Fäbodvall | default
  Stella Stjärnfall | Önska fort | S. Stjärnfall, A. Kantberg | C:17 | | spc`
  .trim()
  .split('\n')
  .map((line, index): CardSeed => {
    const [artist, song, writers, theme, variant, badges] = line.split('|').map((c) => c.trim());
    return {
      artist,
      song,
      writers,
      competition: 'Final, Storhamn',
      face: index + 1,
      theme,
      ...(variant && { variant }),
      ...(badges && { badges: badges.split(' ') }),
    };
  });

/**
 * The app shows the newest album first. `cardFile` dates each of these a day earlier than the one
 * before, so they show in this order.
 */
export const albums: AlbumSeed[] = [
  { id: 5, name: 'Årets artister', short: 'I år', ...ofSeason(5, 'C:17') },
  { id: 7, name: 'Genom tiderna', short: 'Klassiker', pictures: 7, cards: classics },
  { id: 8, name: 'Finalen på Folkets Cirkus', short: 'Finalen', ...ofSeason(3, '15') },
  { id: 6, name: 'Förra årets artister', short: 'I fjol', ...ofSeason(4, 'default') },
];

/**
 * Ten more albums, so that a viewer can win the trophy for 1000 different cards: the albums above
 * have far fewer. They are published only when a director orders it.
 */
export const archive = Array.from({ length: 10 }, (_, at): AlbumSeed => ({
  id: 11 + at,
  name: `Ur arkivet ${at + 1}`,
  short: `Arkiv ${at + 1}`,
  pictures: 11 + at,
  cards: Array.from({ length: 96 }, (_, place) => classics[place % classics.length]),
}));

export const rarities = [
  'Oerhört sällsynt',
  'Mycket vanligt',
  'Sällsynt',
  'Vanligt',
  'Mycket ovanligt',
  'Ovanligt',
];

/** Jokes about the artists. The back of each card ends with one of them. */
export const remarks = [
  'Värmer alltid upp rösten i hissen.',
  'Har samma turstrumpor i varje sändning.',
  'Skrev refrängen på baksidan av ett kvitto.',
  'Fick hela arenan att klappa i otakt, och älskade det.',
  'Hälsar alltid till grannens katt efter sista tonen.',
  'Övade dansstegen i en tvättstuga.',
  'Hittade glitter i skorna ett helt år efteråt.',
];

/** A viewer's copies of one card: how many have no number, and the serial numbers of the others. */
export interface Row {
  i: string;
  u: number;
  sn: number[];
}

const oneEach = (first: number, last: number): Row[] =>
  Array.from({ length: last - first + 1 }, (_, at) => ({ i: String(first + at), u: 1, sn: [] }));

export const holdings: Record<string, { rows: Row[]; streak?: Record<string, number> }> = {
  lo: {
    rows: [
      ...oneEach(501, 510),
      { i: '701', u: 3, sn: [12, 40] },
      { i: '702', u: 100, sn: [] },
      { i: '703', u: 1, sn: [] },
      { i: '704', u: 0, sn: [7] },
      ...oneEach(801, 808),
    ],
    streak: { 5: 2, 7: 6 },
  },
  vera: { rows: oneEach(601, 615) },
  otto: { rows: oneEach(601, 615) },
  signe: { rows: oneEach(601, 615) },
};
