import { deserialize, serialize } from 'node:v8';
import { newViewer } from './contest/viewers';
import { newWorld, reset } from './reset';
import type { Service } from './service';
import type { JsonRecord } from './wire/json';
import { declared, type World } from './world';

/**
 * When code in `server` changes, `npm run dev` replaces the backend by a new one. This is what the
 * old one hands over. `parts` has the data that has changed since the start: as it is now, and as
 * it was at the start (`seed`). The new backend drops a part if its own `seed` is different.
 */
export interface Heritage {
  seededAt: number;
  viewers: string[];
  parts: Map<string, { seed: Buffer | undefined; now: Buffer }>;
  tokens: Buffer;
  /** The state in which a director holds the show. Missing if the show runs by itself. */
  heldShow: ReturnType<World['show']['state']> | undefined;
}

interface Part {
  name: string;
  value: unknown;
  replace: (value: any) => void;
}

function partsOf(world: World): Part[] {
  const { files, viewers } = world;
  return [
    ...files.names().map((name) => ({
      name: `file ${name}`,
      value: files.read(name),
      replace: (file: JsonRecord) => files.replace(name, file),
    })),
    ...[...declared.records].map(([name, { read, replace }]) => ({
      name,
      value: read(world),
      replace: (value: unknown) => replace(world, value),
    })),
    ...viewers.all().flatMap((viewer) => [
      {
        name: `viewer ${viewer.userId}`,
        value: viewer,
        replace: (value: object) => void Object.assign(viewer, value),
      },
      ...[...declared.viewerRecords].map(([name, { read, replace }]) => ({
        name: `${name} of ${viewer.userId}`,
        value: read(viewer),
        replace: (value: unknown) => replace(viewer, value),
      })),
    ]),
  ];
}

const written = (world: World) =>
  new Map(partsOf(world).map(({ name, value }) => [name, serialize(value)]));

/**
 * Fills a world with the data that a backend has after a start at `seededAt`. Returns this data in
 * parts.
 */
function seededParts(world: World, services: Service[], seededAt: number) {
  const { clock } = world;
  // Stop the clock at that time. Otherwise the simulated show would go on to the present, and
  // change the data before it is returned.
  world.clock = () => seededAt;
  reset(world, services);
  const parts = written(world);
  world.clock = clock;
  return parts;
}

export function heritageOf(world: World, services: Service[]): Heritage {
  const { seededAt, show, tokens, viewers } = world;
  const heldShow = show.isHeld ? show.state() : undefined;
  const untouched = newWorld(services);
  const seeds = seededParts(untouched, services, seededAt);
  untouched.clear();
  const changed = [...written(world)].filter(([name, now]) => !seeds.get(name)?.equals(now));
  return {
    seededAt,
    viewers: viewers.all().map(({ userId }) => userId),
    parts: new Map(changed.map(([name, now]) => [name, { seed: seeds.get(name), now }])),
    tokens: serialize(tokens.handOver()),
    heldShow,
  };
}

/** Call it in place of `reset` when a backend takes over the data of an older one. */
export function inherit(world: World, services: Service[], heritage: Heritage) {
  const seeds = seededParts(world, services, heritage.seededAt);
  // Let the simulated show go on to the present first, because that changes data. Then take over
  // the old backend's parts, except those whose `seed` has changed with the code.
  world.show.state();
  for (const userId of heritage.viewers)
    if (!world.viewers.find(userId)) world.viewers.add(newViewer({ userId }));
  for (const { name, replace } of partsOf(world)) {
    const left = heritage.parts.get(name);
    const seed = seeds.get(name);
    if (left && (seed && left.seed ? seed.equals(left.seed) : seed === left.seed))
      replace(deserialize(left.now));
  }
  if (heritage.heldShow) {
    const { c = null, n = null } = heritage.heldShow;
    world.show.direct({ c: null, n: null });
    world.show.direct({ c, n });
  }
  world.tokens.takeOver(deserialize(heritage.tokens));
}
