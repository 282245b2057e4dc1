/*
 * Keeps the avatar parts and the viewer's outfit under `avatar` in the root state, where
 * `resetAll` is the one action handled.
 */
import { resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface AvatarChoice {
  item: number;
  variant: string;
}

export interface AvatarState {
  avatarParts: unknown[];
  userAvatar: Record<string, AvatarChoice>;
  avatarFetched: boolean;
}

const initial: AvatarState = {
  avatarParts: [],
  userAvatar: { body: { item: 1, variant: 'Pale' } },
  avatarFetched: false,
};

/**
 * The parts stay; the outfit goes back to the starting body and counts as not loaded.
 */
export const avatarReducer = reducerOf(initial).on(resetAll, (state) => ({
  ...state,
  userAvatar: initial.userAvatar,
  avatarFetched: false,
}));

declare module '@/core/store/RootState' {
  interface RootState {
    avatar: AvatarState;
  }
}
