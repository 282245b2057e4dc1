import { seasons } from '../seed';
import type { World } from '../world';
import { evenings } from './evening';
import { Show } from './show';

/** The running season, from the competition that is on air when the backend starts. */
export function seededShow(world: World): Show {
  const { id, onAir = 1 } = seasons[0]!;
  return new Show({ s: id, ots: 0, pr: 0, vc: '[]' }, evenings(world, id, onAir));
}
