import { OneTimeCodes } from './contest/oneTimeCodes';
import { Outbox, type Message } from './contest/outbox';
import type { PublishedFiles } from './contest/publishedFiles';
import type { Show } from './contest/show';
import type { Viewer, Viewers } from './contest/viewers';
import { Subscriptions, type SubscriptionRules } from './graphql/subscriptions';
import type { Contract } from './wire/contract';
import type { Sparse } from './wire/members';
import { PlannedFailures } from './wire/plannedFailures';
import { RequestLog } from './wire/requestLog';
import { Tokens } from './wire/tokens';

/** What the services of a running backend share. Keep the data of a single service in `records`. */
export class World {
  readonly log = new RequestLog();
  readonly failures = new PlannedFailures();
  readonly tokens = new Tokens();
  readonly subscriptions: Subscriptions;
  /** The open sockets of the subscriptions. */
  sockets!: ReadonlySet<{ terminate(): void }>;
  readonly outbox: Outbox;
  readonly codes: OneTimeCodes;
  /** The data of the services. Read it through `records`. */
  readonly kept = new Map<string, unknown>();
  private readonly timers = new Set<NodeJS.Timeout>();

  /**
   * Set by the director's order `sparse`: to test the app, the services then tell no more than they
   * must (docs/director.md).
   */
  sparse?: Sparse;

  /**
   * The clock of the simulated show. A reset stores the clock's time as `seededAt`, and makes the
   * data for that time.
   */
  clock = () => Date.now();

  // A reset replaces these.
  seededAt!: number;
  viewers!: Viewers;
  files!: PublishedFiles;
  show!: Show;

  constructor(
    rules: SubscriptionRules,
    readonly contract: Contract,
    onSent?: (message: Message) => void,
  ) {
    this.subscriptions = new Subscriptions(rules, (token) => this.tokens.holder(token) !== null);
    this.outbox = new Outbox(onSent);
    this.codes = new OneTimeCodes(this.outbox);
  }

  /** Does something after a while, unless the backend is reset or closed before. */
  later(ms: number, act: () => void) {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      act();
    }, ms);
    this.timers.add(timer);
  }

  clear() {
    this.sparse = undefined;
    this.log.clear();
    this.failures.clear();
    this.outbox.clear();
    this.codes.clear();
    this.kept.clear();
    this.timers.forEach(clearTimeout);
    this.timers.clear();
  }
}

/**
 * Reads and replaces data that a service has declared: data of the whole world, or of one viewer.
 */
interface Declared<Owner> {
  read: (owner: Owner) => unknown;
  replace: (owner: Owner, kept: unknown) => void;
}

/** The data that services have declared with `records` and `viewerRecords`, by its name. */
export const declared = {
  records: new Map<string, Declared<World>>(),
  viewerRecords: new Map<string, Declared<Viewer>>(),
};

function declare<Owner>(all: Map<string, Declared<Owner>>, name: string, one: Declared<Owner>) {
  if (all.has(name)) throw new Error(`Two services call their data "${name}".`);
  all.set(name, one);
}

/**
 * Declares data of a service, and returns a function that reads it. The data is made at its first
 * use, and again after a reset. If it needs the time, take `world.seededAt`. When `npm run dev`
 * replaces the backend by a changed one, the new one finds the old data by `name`.
 */
export function records<Kept>(name: string, seed: (world: World) => Kept): (world: World) => Kept {
  const read = (world: World) => {
    if (!world.kept.has(name)) world.kept.set(name, seed(world));
    return world.kept.get(name) as Kept;
  };
  declare(declared.records, name, { read, replace: (world, kept) => world.kept.set(name, kept) });
  return read;
}

/** Declares data that a service has about each viewer, and returns a function that reads it. */
export function viewerRecords<Kept>(
  name: string,
  seed: (viewer: Viewer) => Kept,
): (viewer: Viewer) => Kept {
  const all = new WeakMap<Viewer, Kept>();
  const read = (viewer: Viewer) => {
    if (!all.has(viewer)) all.set(viewer, seed(viewer));
    return all.get(viewer) as Kept;
  };
  const replace = (viewer: Viewer, kept: unknown) => all.set(viewer, kept as Kept);
  declare(declared.viewerRecords, name, { read, replace });
  return read;
}
