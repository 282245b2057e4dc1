import { songIdsOf } from '../../contest/seasonSongs';
import type { World } from '../../world';

/** A competition of the running season that takes predictions. */
export interface Competition {
  id: number;
  songs: unknown[];
  /** The outcome that each slot stands for. */
  slots: number[];
  /** The outcome of each song, once the competition has results. */
  outcomes?: Map<number, number>;
}

/** Judging everybody's predictions takes a while after the show says that results are out. */
const JUDGING = 3000;

/** The competitions, from the published files and the show as they are now. */
export function competitionsOf(world: World): Competition[] {
  const season = world.show.state().c?.s;
  const { pr: scoredUpTo } = world.show.earlier(world.sparse === 'nulls' ? 0 : JUDGING) ?? {};
  const rows = world.files.rows(`${season}/lineup`, 'competitions');
  const results = world.files.rows(`${season}/results`, 'results');
  return rows
    .filter(({ fo }) => Number(fo?.pr))
    .map(({ id, fo }) => {
      const songs = songIdsOf(world, id);
      const placed = results.filter(({ cid }) => cid === id);
      const isScored =
        id <= Number(scoredUpTo) && songs.length > 0 && placed.length >= songs.length;
      const slots = Object.values(fo.po ?? {})
        .map(Number)
        .filter((code) => code > 0);
      const outcomes = new Map(placed.map(({ eid, fp }) => [eid, Number(fo.po?.[fp])]));
      return { id, songs, slots, ...(isScored && { outcomes }) };
    });
}

/** Whether each slot has a different song of the competition. */
export const fills = ({ slots, songs }: Competition, picks: unknown[]): picks is number[] =>
  picks.length === slots.length &&
  new Set(picks).size === slots.length &&
  picks.every((pick) => songs.includes(pick));
