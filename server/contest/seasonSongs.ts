import type { JsonRecord } from '../wire/json';
import type { World } from '../world';

/** The entries of one competition of the running season, as the published line-up has them. */
export function songsOf(world: World, competition: unknown): unknown[] {
  const season = world.show.state().c?.s;
  const entries = world.files.read(`${season}/lineup`)?.entries;
  const rows = Array.isArray(entries) ? (entries as JsonRecord[]) : [];
  return rows.filter((entry) => entry.cid === Number(competition)).map((entry) => entry.id);
}
