/*
 * Builds the trophies' reducer from a starting state without achievements or users, where
 * `external` has just `v` at -1.
 */
import { reducerOf } from '@/core/reducerOf';

export interface TrophiesState {
  achievements: unknown[];
  users: Record<string, unknown>;
  /** The trophy rules last downloaded. */
  external: { v: number; [member: string]: unknown };
}

const initial: TrophiesState = { achievements: [], users: {}, external: { v: -1 } };

export const trophiesReducer = reducerOf(initial);
