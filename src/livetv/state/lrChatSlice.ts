/*
 * Keeps in the store which live blog's chat is active. It is null until the first
 * `setActiveLrChat`, whose payload then replaces the chat held before.
 */
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface LiveBlogChat {
  stream: string;
  name: string;
}

export interface LrChatState {
  activeLR: LiveBlogChat | null;
}

export const setActiveLrChat = action<LiveBlogChat>('setActiveLrChat');

export const lrChatReducer = reducerOf<LrChatState>({ activeLR: null }).on(
  setActiveLrChat,
  (state, activeLR) => ({ ...state, activeLR }),
);

declare module '@/core/store/RootState' {
  interface RootState {
    lrChat: LrChatState;
  }
}
