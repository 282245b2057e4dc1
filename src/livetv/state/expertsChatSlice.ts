import { reducerOf } from '@/core/store/reducerOf';

export interface ExpertsChatState {
  activeExpertsChat: unknown;
}

export const expertsChatReducer = reducerOf<ExpertsChatState>({ activeExpertsChat: null });

declare module '@/core/store/RootState' {
  interface RootState {
    expertsChat: ExpertsChatState;
  }
}
