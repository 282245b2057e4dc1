import type { World } from '../world';

/** The entries of one competition of the running season, as the published line-up has them. */
export function songsOf(world: World, competition: unknown): unknown[] {
  const season = world.show.state().c?.s;
  const rows = world.files.rows(`${season}/lineup`, 'entries');
  return rows.filter((entry) => entry.cid === Number(competition)).map((entry) => entry.id);
}
