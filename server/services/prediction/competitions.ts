import { songIdsOf } from '../../contest/seasonSongs';
import type { World } from '../../world';

/** A competition of the running season that takes predictions. */
export interface Competition {
  id: number;
  songs: unknown[];
  /**
   * A prediction puts songs into slots. Each slot stands for an outcome, such as 1 for the final.
   * `outcomes` in `seasonFiles.ts` explains the numbers.
   */
  slots: number[];
  /** The outcome of each song, by the song's id. Missing until the competition is scored. */
  outcomes?: Map<number, number>;
}

/** Once the results are out, the service needs this long to compute everybody's points. */
const JUDGING = 3000;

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

/** Whether `picks` has one song of the competition for each slot, and none twice. */
export const fills = ({ slots, songs }: Competition, picks: unknown[]): picks is number[] =>
  picks.length === slots.length &&
  new Set(picks).size === slots.length &&
  picks.every((pick) => songs.includes(pick));
