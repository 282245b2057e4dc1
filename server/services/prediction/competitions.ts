import { songsOf } from '../../contest/seasonSongs';
import type { World } from '../../world';

/** A competition of the running season that takes predictions. */
export interface Competition {
  id: number;
  songs: unknown[];
  /** The outcome code of each slot. */
  slots: number[];
  /** The code of the place that each song got; only once the competition is scored. */
  outcomes?: Map<number, number>;
}

/** As the published files and the show have them now. */
export function competitionsOf(world: World): Competition[] {
  const { s: season, pr: scoredUpTo } = world.show.state().c ?? {};
  const rows = world.files.rows(`${season}/lineup`, 'competitions');
  const results = world.files.rows(`${season}/results`, 'results');
  return rows
    .filter(({ fo }) => Number(fo?.pr))
    .map(({ id, fo }) => {
      const songs = songsOf(world, id);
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

/** Whether every slot holds another song of the competition. */
export const fills = ({ slots, songs }: Competition, picks: unknown[]): picks is number[] =>
  picks.length === slots.length &&
  new Set(picks).size === slots.length &&
  picks.every((pick) => songs.includes(pick));
