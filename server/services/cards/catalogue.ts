/*
 * Turns the seed's albums into the public catalogue that each world keeps: the published albums, a
 * description of each of their cards, and a version that rises with every change. Descriptions are
 * built when an album is published, and later changes replace them in the map. `cardFile` makes
 * the public files out of this state on each call, so a change shows at once.
 */
import { merge, type JsonRecord } from '../../wire/json';
import { records, type World } from '../../world';
import { HERE } from '../../wire/here';
import { albums, archive, rarities, remarks, type AlbumSeed, type CardSeed } from './seed';

const PICTURES = `${HERE}/images/cards`;
const THEMES_VERSION = 1;
const DAY = 24 * 60 * 60;

/**
 * Ids are compared as strings, so 5 and "5" find the same album. Without `among`, the archive is
 * searched too, published or not.
 */
export const findAlbum = (id: unknown, among = [...albums, ...archive]) =>
  among.find((album) => String(album.id) === String(id));

/** The ids of an album's cards, in the order of the cards' numbers. */
export const cardIdsOf = ({ id, cards }: AlbumSeed) =>
  cards.map((_, index) => String(100 * id + index + 1));

function describe(id: string, card: CardSeed, index: number): JsonRecord {
  // Facts without a value are dropped before the rest are numbered, so the ids below run from 1
  // without gaps. Card 701 ends with `remarks[1]`, since 701 % 7 is 1.
  const facts = [
    ['Låt', card.song],
    ['Text och musik', card.writers],
    ['Tävling', card.competition],
    ['', remarks[Number(id) % remarks.length]],
  ].filter(([, value]) => value);
  return {
    id,
    cardNumber: String(index + 1),
    version: '1',
    title: card.artist,
    theme: card.theme,
    variant: card.variant,
    badges: card.badges,
    rarityName: rarities[index % rarities.length],
    images: {
      big: { uri: `${PICTURES}/${id}_big-1.jpg` },
      thumb: { uri: `${PICTURES}/${id}_thumb-1.jpg` },
    },
    infoValues: facts.map(([labelText, infoValue], at) => ({
      id: at + 1,
      showLabel: !!labelText,
      labelText,
      infoValue,
    })),
  };
}

const infosOf = (album: AlbumSeed) =>
  cardIdsOf(album).map((id, index) => [id, describe(id, album.cards[index], index)] as const);

/**
 * The list of albums is copied because `publishArchive` pushes to it, which would otherwise change
 * the seed's own `albums`.
 */
const catalogueOf = records('cardCatalogue', () => ({
  version: 1,
  published: [...albums],
  infos: new Map(albums.flatMap(infosOf)),
}));

export const publishedAlbum = (world: World, id: unknown) =>
  findAlbum(id, catalogueOf(world).published);

export function publishArchive(world: World): void {
  const catalogue = catalogueOf(world);
  // A second order finds nothing missing and adds no album twice, though the version still rises.
  const missing = archive.filter((album) => !catalogue.published.includes(album));
  catalogue.published.push(...missing);
  for (const [id, info] of missing.flatMap(infosOf)) catalogue.infos.set(id, info);
  catalogue.version += 1;
}

export const infoOf = (world: World, id: unknown) => catalogueOf(world).infos.get(String(id));

/**
 * Changes the title, pictures or texts of a card. Also raises the card's version, so that phones
 * load the card again.
 */
export function changeInfo(world: World, id: string, changes: JsonRecord): void {
  const catalogue = catalogueOf(world);
  const info = catalogue.infos.get(id)!;
  // The version stands after the merged members, so it wins over a `version` among the changes:
  // "1" becomes "2" whatever they say.
  catalogue.infos.set(id, { ...merge(info, changes), version: String(Number(info.version) + 1) });
  catalogue.version += 1;
}

/** The content of a public file. For `info.7.dev.json`, `name` is "info.7". */
export function cardFile(world: World, name: string): JsonRecord | undefined {
  const { version, published, infos } = catalogueOf(world);
  const byCard = (album: AlbumSeed, tell: (info: JsonRecord) => unknown) =>
    Object.fromEntries(cardIdsOf(album).map((id) => [id, tell(infos.get(id)!)]));

  if (name === 'version') return { albums: version, theme: THEMES_VERSION };
  if (name === 'albums') {
    // `age` is the place in the list, so albums that are published later get the oldest dates.
    const listed = published.map((album, age) => ({
      id: album.id,
      name: album.name,
      short: album.short,
      cover: `${PICTURES}/album${album.id}-1.jpg`,
      updated: Math.floor(world.seededAt / 1000) - age * DAY,
      cards: byCard(album, (info) => info.version),
    }));
    return { version, albums: listed };
  }
  if (name === 'themes') {
    const theme = {
      short: '_C:17',
      textColor: 'light',
      frontImage: `${PICTURES}/theme17_front-1.png`,
      backImage: `${PICTURES}/theme17_back-1.png`,
    };
    return { version: THEMES_VERSION, themes: [theme] };
  }
  // "info.7" asks for album 7. Any other name leaves the id `undefined`, which matches no album,
  // so the answer is `undefined`, as it is for an unpublished album.
  const album = publishedAlbum(world, /^info\.(\d+)$/.exec(name)?.[1]);
  return album && { cards: byCard(album, (info) => info) };
}
