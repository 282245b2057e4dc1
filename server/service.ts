import type { Router } from 'express';
import type { Viewer } from './contest/viewers';
import type { Rule } from './control/readOrder';
import type { Calls } from './wire/contract';
import type { JsonRecord } from './wire/json';
import type { World } from './world';

/**
 * What a service adds to the local backend. All of it is optional. The service's data isn't part of
 * this: declare it where you use it, with `records` or `viewerRecords`.
 */
export interface Service {
  /**
   * The contract of all its calls: what a call and its answer may contain. `wire/contract.ts`
   * refuses every other call.
   */
  calls?: Calls;
  /**
   * The service's routers, by the first part of their paths. Several services may use the same
   * part, such as "friends" or "static": each adds its own calls.
   */
  routes?: Record<string, (world: World, services: Service[]) => Router>;
  graphql?: GraphqlShare;

  /**
   * The files that the service publishes, by the names that `/control/file` uses. If several
   * services publish the same file, their parts are merged.
   */
  files?: (now: number) => Record<string, JsonRecord>;
  /** Adds to the seeded world at the start and at each reset: more viewers, more friendships. */
  seed?: (world: World) => void;
  /**
   * Sets up a viewer as if they had used this service before. Called for the seed's viewers, if
   * they are registered for the contest, and for those that `/control/user` makes.
   */
  settle?: (world: World, viewer: Viewer) => void;

  /**
   * Called when the show has moved on to a song by itself. Don't read the show here: it is still
   * changing.
   */
  onSong?: (world: World, song: { season: number; entry: number; at: number }) => void;

  /** Fields that are merged into the answer to a login. null removes a field. */
  login?: (world: World, viewer: Viewer) => JsonRecord;
  /** Fields for the answer of `/friends/profile/<id>`, which tells `asker` about `viewer`. */
  statistics?: (world: World, viewer: Viewer, asker: Viewer) => JsonRecord;

  /** Adds `POST /control/<name>`. Read the body with `readOrder`. */
  orders?: Record<string, (world: World, body: unknown, services: Service[]) => unknown>;
  /** Further fields that the body of `POST /control/user` may have, by name. */
  viewerFields?: Record<string, ViewerField>;
}

/**
 * A field that the body of `POST /control/user` may have. `check` and `set` get only values that
 * fit the rule, so give their parameter the type that the rule lets through.
 */
export interface ViewerField {
  rule: Rule;
  /** Throws `wrongCall` for faults that the rule can't find, before anything is changed. */
  check?(world: World, value: unknown): void;
  set(world: World, viewer: Viewer, value: unknown): void;
}

export interface GraphqlShare {
  /** The service's types, and its fields in `extend type Query`, `Mutation` and `Subscription`. */
  schema: string;
  /**
   * Queries and mutations of the signed-in viewer. A call with the `userId` of somebody else is
   * refused.
   */
  own?: Record<string, (world: World, viewer: Viewer, args: any) => unknown>;
  /**
   * Queries and mutations that check by themselves who may call them. `viewer` is null if nobody is
   * signed in: such a call has only the app's key.
   */
  open?: Record<string, (world: World, viewer: Viewer | null, args: any) => unknown>;
  /** Rules for the service's subscriptions, by field. A field without rules can be left out. */
  events?: Record<string, EventRules>;
}

interface EventRules {
  /** Makes the change that a director's event reports, so that the next query finds it. */
  apply?: (world: World, event: JsonRecord) => void;
  /**
   * Whether somebody may get these events. Asked without an event when they subscribe, and again
   * for each event.
   */
  mayHear?: (world: World, viewer: Viewer | null, args: JsonRecord, event?: JsonRecord) => boolean;
}
