import { anything, orNull, readOrder, record, text, wrongCall } from '../../control/readOrder';
import { merge, type JsonRecord } from '../../wire/json';
import { records, type World } from '../../world';

const VERSIONS = ['sv', 'lv', 'rv', 'fv', 'pv', 'tv', 'ld'];

/** For each published file: the field of the state file that has its version. */
const announcedBy: Record<string, string> = {
  settings: 'sv',
  features: 'fv',
  rankdata: 'pv',
  themes: 'tv',
  lineup: 'lv',
  results: 'rv',
};

/** What a director has set by hand in the state file. `c` and `n` are in `world.show` instead. */
const setByHand = records('stateSetByHand', (): JsonRecord => ({}));

/** What is on air, and the versions of the other files, by which the app sees what is new. */
export function stateFile(world: World): JsonRecord {
  const { c, n } = world.show.state();
  const version = (name: string) => world.files.version(name);
  const versions = {
    sv: version('settings'),
    lv: version(`${c?.s}/lineup`),
    rv: version(`${c?.s}/results`),
    fv: version('features'),
    pv: version('rankdata'),
    tv: version('themes'),
  };
  return { c, n, ...merge({ ...versions, ld: 0 }, setByHand(world)) };
}

export function directState(world: World, body: unknown) {
  const versions = Object.fromEntries(VERSIONS.map((name) => [name, anything]));
  const { c, n, ...extras } = readOrder(body, {
    c: orNull(record),
    n: orNull(record),
    ...versions,
  });
  Object.assign(setByHand(world), extras);
  if (c !== undefined || n !== undefined) {
    world.show.direct({ c: c as JsonRecord | null, n: n as JsonRecord | null });
  }
  return world.show.state();
}

export function directFile(world: World, body: unknown) {
  const order = readOrder(body, { path: text, merge: record }, ['path', 'merge']);
  const path = String(order.path);
  if (!world.files.read(path)) {
    throw wrongCall(`There is no file "${path}". Known are: ${world.files.names().join(', ')}.`);
  }
  world.files.merge(path, order.merge as JsonRecord);
  delete setByHand(world)[announcedBy[path.replace(/^\d+\//, '')] ?? ''];
  return { version: world.files.version(path) };
}
