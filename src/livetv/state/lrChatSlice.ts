import { reducerOf } from '@/core/store/reducerOf';

export interface LrChatState {
  activeLR: unknown;
}

export const lrChatReducer = reducerOf<LrChatState>({ activeLR: null });

declare module '@/core/store/RootState' {
  interface RootState {
    lrChat: LrChatState;
  }
}
