import type { Router } from 'express';
import type { Viewer } from './contest/viewers';
import type { Rule } from './control/readOrder';
import type { Calls } from './wire/contract';
import type { JsonRecord } from './wire/json';
import type { World } from './world';

/**
 * What a service may have; all of it is optional. Its data isn't here: declare that where you use
 * it, with `records` or `viewerRecords`.
 */
export interface Service {
  /**
   * The contract of all its calls: what a call and its answer may contain. `wire/contract.ts`
   * refuses every other call.
   */
  calls?: Calls;
  /**
   * By the first part of the path. Several services may answer below the same one, so a service can
   * add calls to "/friends" or "/static".
   */
  routes?: Record<string, (world: World, services: Service[]) => Router>;
  graphql?: GraphqlShare;

  /**
   * The files that it publishes, by the name that `/control/file` uses. If several services publish
   * the same file, their parts are merged.
   */
  files?: (now: number) => Record<string, JsonRecord>;
  /** Adds to the seeded world at the start and at each reset: more viewers, more friendships. */
  seed?: (world: World) => void;
  /**
   * Gives a viewer a past in this service. Called for the seed's viewers and for those that
   * `/control/user` makes.
   */
  settle?: (world: World, viewer: Viewer) => void;

  /**
   * Called when the show has moved on to a song by itself. Don't read the show here: it is still
   * changing.
   */
  onSong?: (world: World, song: { season: number; entry: number; at: number }) => void;

  /** Merged into the answer of a login, member by member. null removes a member. */
  login?: (world: World, viewer: Viewer) => JsonRecord;
  /** Merged into `/friends/profile/<id>`, which tells the asker about a viewer. */
  statistics?: (world: World, viewer: Viewer, asker: Viewer) => JsonRecord;

  /** Adds `POST /control/<name>`. Read the body with `readOrder`. */
  orders?: Record<string, (world: World, body: unknown, services: Service[]) => unknown>;
  /** Members that `POST /control/user` takes. */
  viewerFields?: Record<string, ViewerField>;
}

/**
 * A member that a service adds to `POST /control/user`. `check` and `set` get only values that fit
 * the rule, so their parameter may have its type.
 */
export interface ViewerField {
  rule: Rule;
  /** Throws `wrongCall` for faults that the rule can't find, before anything is changed. */
  check?(world: World, value: unknown): void;
  set(world: World, viewer: Viewer, value: unknown): void;
}

export interface GraphqlShare {
  /** Its types, and its fields in `extend type Query`, `Mutation` and `Subscription`. */
  schema: string;
  /**
   * Queries and mutations of the signed-in viewer. A call with the `userId` of somebody else is
   * refused.
   */
  own?: Record<string, (world: World, viewer: Viewer, args: any) => unknown>;
  /**
   * Queries and mutations that check the caller themselves. With the app's key alone, the viewer is
   * null.
   */
  open?: Record<string, (world: World, viewer: Viewer | null, args: any) => unknown>;
  /** By the subscription's field. A field without rules needs no entry. */
  events?: Record<string, EventRules>;
}

interface EventRules {
  /** Makes the change that a director's event reports, so that the next query finds it. */
  apply?: (world: World, event: JsonRecord) => void;
  /** Called when somebody subscribes, without an event, and again for each event. */
  mayHear?: (world: World, viewer: Viewer | null, args: JsonRecord, event?: JsonRecord) => boolean;
}
