import type { World } from '../world';

/** The entry ids of one competition of the running season, as in the published line-up. */
export function songIdsOf(world: World, competition: unknown): unknown[] {
  const season = world.show.state().c?.s;
  const rows = world.files.rows(`${season}/lineup`, 'entries');
  return rows.filter((entry) => entry.cid === Number(competition)).map((entry) => entry.id);
}
