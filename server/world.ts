import { OneTimeCodes } from './contest/oneTimeCodes';
import { Outbox, type Message } from './contest/outbox';
import type { PublishedFiles } from './contest/publishedFiles';
import type { Show } from './contest/show';
import type { Viewer, Viewers } from './contest/viewers';
import { Subscriptions, type SubscriptionRules } from './graphql/subscriptions';
import { PlannedFailures } from './wire/plannedFailures';
import { RequestLog } from './wire/requestLog';
import { Tokens } from './wire/tokens';

/** What all services of a running backend share. It knows no service. */
export class World {
  readonly log = new RequestLog();
  readonly failures = new PlannedFailures();
  readonly tokens = new Tokens();
  readonly subscriptions: Subscriptions;
  /** The open sockets of the subscriptions. */
  readonly sockets = new Set<{ terminate(): void }>();
  readonly outbox: Outbox;
  readonly codes: OneTimeCodes;
  /** The data of the services. Read it through `records`. */
  readonly kept = new Map<unknown, unknown>();
  private readonly timers = new Set<NodeJS.Timeout>();

  // A reset replaces these.
  seededAt!: number;
  viewers!: Viewers;
  files!: PublishedFiles;
  show!: Show;

  constructor(rules: SubscriptionRules, onSent?: (message: Message) => void) {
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

  /** Removes all that has happened, and all that was planned. */
  clear() {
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
 * Declares data of a service, and returns a function that reads it. The data is made at its first
 * use, and again after a reset. If it needs the time, take `world.seededAt`.
 */
export function records<Kept>(seed: (world: World) => Kept): (world: World) => Kept {
  return function read(world) {
    if (!world.kept.has(read)) world.kept.set(read, seed(world));
    return world.kept.get(read) as Kept;
  };
}

/** The same for data about each viewer. */
export function viewerRecords<Kept>(seed: (viewer: Viewer) => Kept): (viewer: Viewer) => Kept {
  const kept = new WeakMap<Viewer, Kept>();
  return (viewer) => {
    if (!kept.has(viewer)) kept.set(viewer, seed(viewer));
    return kept.get(viewer) as Kept;
  };
}
