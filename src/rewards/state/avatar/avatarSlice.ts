import { action, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface AvatarChoice {
  item: number;
  /** The name of one of the item's colours, or "default". */
  variant: string;
}

/** By category. */
export type AvatarChoices = Record<string, AvatarChoice>;

/** One drawing of an item: its content if that is on the device, or else its address. */
export interface AvatarLayerFile {
  fileName: string;
  file?: string;
  uri?: string;
  zIndex: number;
}

export interface AvatarItem {
  /** Below 1 for the choice "nothing", which removes the category's item. */
  id: number;
  category: string;
  layers: AvatarLayerFile[];
  /** Colours by their name. */
  variants?: Record<string, string>;
  /** Whether a trophy or a rank must unlock the item before it can be chosen. */
  unlockable: boolean;
}

export interface AvatarSection {
  category: string;
  name: string;
  items: AvatarItem[];
}

export interface AvatarState {
  avatarParts: AvatarSection[];
  /** The saved choices. Unsaved ones are in `life.avatar`. */
  userAvatar: AvatarChoices;
  /** Whether `userAvatar` was loaded. Until then it is only the body that everybody starts with. */
  avatarFetched: boolean;
}

const initial: AvatarState = {
  avatarParts: [],
  userAvatar: { body: { item: 1, variant: 'Pale' } },
  avatarFetched: false,
};

export const onAvatarList = action<AvatarSection[]>('onAvatarList');
export const onUserAvatar = action<AvatarChoices>('onUserAvatar');

export const avatarReducer = reducerOf(initial)
  .on(onAvatarList, (state, avatarParts) => ({ ...state, avatarParts }))
  .on(onUserAvatar, (state, choices) => ({
    ...state,
    userAvatar: { ...state.userAvatar, ...choices },
    avatarFetched: true,
  }))
  .on(resetAll, (state) => ({ ...initial, avatarParts: state.avatarParts }));

declare module '@/core/store/RootState' {
  interface RootState {
    avatar: AvatarState;
  }
}
