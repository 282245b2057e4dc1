import { RESET_ALL } from '@/core/store/actions';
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

export const avatarReducer = reducerOf(initial, {
  [RESET_ALL]: (state) => ({ ...state, userAvatar: initial.userAvatar, avatarFetched: false }),
});
