import { BONUS_DAY } from '../../../src/core/contest/rules';
import { inSeconds } from '../../contest/time';
import type { Viewer } from '../../contest/viewers';
import { records, viewerRecords, type World } from '../../world';
import { cardIdsOf } from './catalogue';
import { holdings, type AlbumSeed, type Row } from './seed';

/** Seconds until an album gives cards again. */
const WAIT = 180;
const CARDS_IN_A_FETCH = 3;
const NEW_IN_A_FETCH = 2;

/** What a director has chosen for the next fetch. A copy is written as "card:serial". */
export interface Draw {
  cards?: string[];
  bonusCard?: string;
  warning?: boolean;
}

interface Collection {
  /** The viewer's copies, by card id. A card stays here even after its last copy is gone. */
  rows: Map<string, Row>;
  /**
   * By album: how many times the viewer has fetched cards. After `BONUS_DAY` times, the count
   * begins again at 1.
   */
  streak: Record<string, number>;
  /** By album: when it gives cards again, in seconds since 1970. */
  next: Record<string, number>;
  transferring: boolean;
  draw?: Draw;
}

export const collectionOf = viewerRecords('collections', ({ userId }): Collection => {
  const { rows = [], streak = {} } = structuredClone(holdings[userId]) ?? {};
  return { rows: new Map(rows.map((row) => [row.i, row])), streak, next: {}, transferring: false };
});

/** The highest serial number that each card has ever had. */
const highestSerials = records('highestSerials', () => {
  const seeded = Object.values(holdings).flatMap(({ rows }) => rows);
  return new Map(seeded.flatMap(({ i, sn }) => sn.map((serial) => [i, serial] as const)));
});

export const copiesIn = ({ u, sn }: Row) => u + sn.length;

export const rowOf = (viewer: Viewer, i: string): Row =>
  collectionOf(viewer).rows.get(i) ?? { i, u: 0, sn: [] };

/** The cards that a viewer has. With `ids`, only those among them. */
export const heldRows = (viewer: Viewer, ids = [...collectionOf(viewer).rows.keys()]) =>
  ids.map((id) => rowOf(viewer, id)).filter(copiesIn);

export function setRow(world: World, viewer: Viewer, { i, u, sn }: Row): void {
  collectionOf(viewer).rows.set(i, { i, u, sn: [...new Set(sn)].sort((a, b) => a - b) });
  highestSerials(world).set(i, Math.max(highestSerials(world).get(i) ?? 0, ...sn));
}

export const newSerial = (world: World, id: string) => (highestSerials(world).get(id) ?? 0) + 1;

function addCopy(world: World, viewer: Viewer, copy: string): void {
  const [id, serial] = copy.split(':');
  const { u, sn } = rowOf(viewer, id);
  const more = Number(serial) ? { u, sn: [...sn, Number(serial)] } : { u: u + 1, sn };
  setRow(world, viewer, { i: id, ...more });
}

/** The first cards that the viewer lacks, then random doubles. */
function drawFrom(ids: string[], viewer: Viewer): string[] {
  const held = ids.filter((id) => copiesIn(rowOf(viewer, id)));
  const drawn = ids.filter((id) => !held.includes(id)).slice(0, NEW_IN_A_FETCH);
  const doubles = held.length ? held : [...drawn];
  while (drawn.length < CARDS_IN_A_FETCH) {
    drawn.push(doubles[Math.floor(Math.random() * doubles.length)]);
  }
  return drawn.map((id) => `${id}:0`);
}

/**
 * The bonus is for fetching cards on several days in a row. Here each fetch counts as another day,
 * so that somebody who tries the app needn't wait.
 */
export function fetchCards(world: World, viewer: Viewer, album: AlbumSeed) {
  const collection = collectionOf(viewer);
  const { streak, next, draw = {} } = collection;
  const now = inSeconds();
  if (now < (next[album.id] ?? 0)) {
    return {
      cards: world.sparse === 'gaps' ? [] : null,
      next: next[album.id],
      streak: { bonus: streak[album.id], warning: false },
    };
  }

  const day = ((streak[album.id] ?? 0) % BONUS_DAY) + 1;
  const ids = cardIdsOf(album);
  const last = ids[ids.length - 1];
  const isBonusDue = day === BONUS_DAY && !draw.cards;
  const cards = draw.cards ?? drawFrom(ids, viewer);
  const bonusCard =
    draw.bonusCard ?? (isBonusDue ? `${last}:${newSerial(world, last)}` : undefined);

  for (const copy of bonusCard ? [bonusCard, ...cards] : cards) addCopy(world, viewer, copy);
  streak[album.id] = day;
  next[album.id] = now + WAIT;
  delete collection.draw;
  return {
    cards,
    bonusCard,
    next: next[album.id],
    streak: { bonus: day, warning: !!draw.warning },
  };
}
