import { reducerOf } from '@/core/store/reducerOf';

/** Users of the profile service that are no friends, by their id. */
export type PalvoUsersState = Record<string, Record<string, unknown>>;

export const palvoUsersReducer = reducerOf<PalvoUsersState>({});
