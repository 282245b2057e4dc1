import type { Router } from 'express';
import type { Viewer } from './contest/viewers';
import type { Rule } from './control/readOrder';
import type { JsonRecord } from './wire/json';
import type { World } from './world';

/**
 * All that one service brings to the backend; it names only what it has. Its records aren't among
 * this: they are declared where they are used, with `records` or `viewerRecords`.
 */
export interface Service {
  /**
   * By the first part of the path. Several services may answer under one, so a service adds its
   * own calls to "/friends" or "/static" here, not in their folders.
   */
  routes?: Record<string, (world: World, services: Service[]) => Router>;
  graphql?: GraphqlShare;

  /** What it publishes, by the name that `/control/file` knows. Shares of one file are merged. */
  files?: (now: number) => Record<string, JsonRecord>;
  /** Adds to the seeded world at the start and at each reset: more viewers, more friendships. */
  seed?: (world: World) => void;
  /** Makes a viewer of the seed, or one that `/control/user` has made, an old user of it. */
  settle?: (world: World, viewer: Viewer) => void;

  /** The show has moved on to a song by itself. It is still on its way there: don't ask it. */
  onSong?: (world: World, song: { season: number; entry: number; at: number }) => void;

  /** Merged into the answer of a login, records member by member; null removes a member. */
  login?: (world: World, viewer: Viewer) => JsonRecord;
  /** Its members of what `/friends/profile/<id>` tells the asker about a viewer. */
  statistics?: (world: World, viewer: Viewer, asker: Viewer) => JsonRecord;

  /** `POST /control/<name>`. The body is read with `readOrder`. */
  orders?: Record<string, (world: World, body: unknown, services: Service[]) => unknown>;
  /** Its members of `POST /control/user`. */
  viewerFields?: Record<string, ViewerField>;
}

/** Both functions get only a value that the rule has let through, and may name its type. */
export interface ViewerField {
  rule: Rule;
  /** Throws `wrongCall` for what the rule can't see, before anything is changed. */
  check?(world: World, value: unknown): void;
  set(world: World, viewer: Viewer, value: unknown): void;
}

export interface GraphqlShare {
  /** Its types, and its fields as `extend type Query`, `Mutation` and `Subscription`. */
  schema: string;
  /** Queries and mutations of the signed-in viewer; one that names another's `userId` is refused. */
  own?: Record<string, (world: World, viewer: Viewer, args: any) => unknown>;
  /** Those that check the caller themselves. With the app's key alone there is no viewer. */
  open?: Record<string, (world: World, viewer: Viewer | null, args: any) => unknown>;
  /** By a subscription's field; one without rules needs no entry. */
  events?: Record<string, EventRules>;
}

interface EventRules {
  /** A director's event tells of a change, so the next query must find that change made. */
  apply?: (world: World, event: JsonRecord) => void;
  /** Asked when somebody subscribes, without an event, and again for each event. */
  mayHear?: (world: World, viewer: Viewer | null, args: JsonRecord, event?: JsonRecord) => boolean;
}
