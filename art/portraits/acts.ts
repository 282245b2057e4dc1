import type { Look } from '../people/figure';
import { inventedLook, readLook } from '../people/look';
import { chanceOf, pick } from '../tools/random';
import { cast } from './cast';
import type { Design } from './stage';

/** People who are in a picture together, and their stage. */
export interface Act {
  name: string;
  members: Look[];
  /** The viewer group whose colours the stage has. */
  group: number;
  design: Design;
}

const COLOURS = ['grey', 'green', 'mint', 'blue', 'purple', 'pink', 'red', 'yellow'];
const SEASONS: Design[] = ['heart', 'rays', 'curtain'];

function actOf(name: string, design: Design): Act {
  const chance = chanceOf(name);
  const described = cast[name] ?? `${pick(COLOURS.slice(1), chance)}: ${inventedLook(chance)}`;
  const [colour, people] = described.split(': ');
  return {
    name,
    members: people.split(' + ').map((text) => readLook(text, chance)),
    group: COLOURS.indexOf(colour),
    design,
  };
}

/** The pictures of each season have their own version and stage design. */
const designOf = (version: number) => SEASONS[(version - 1) % SEASONS.length];

export const artist = (id: number | string, version: number): Act =>
  actOf(`${version}/${id}`, designOf(version));

export const viewer = (userId: string): Act => actOf(`viewer/${userId}`, 'wall');

/** One member of each act, for the cover of their season. */
export const ensemble = (ids: readonly number[], version: number, group: number): Act => ({
  name: `season ${version}`,
  members: ids.map((id) => artist(id, version).members[0]),
  group,
  design: designOf(version),
});
