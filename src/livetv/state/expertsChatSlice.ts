import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface ExpertsChatState {
  activeExpertsChat: unknown;
}

/** No service starts such a chat today; the panel beside the picture would make room for it. */
const setActiveExpertsChat = action<unknown>('setActiveExpertsChat');

export const expertsChatReducer = reducerOf<ExpertsChatState>({ activeExpertsChat: null }).on(
  setActiveExpertsChat,
  (state, activeExpertsChat) => ({ ...state, activeExpertsChat }),
);

declare module '@/core/store/RootState' {
  interface RootState {
    expertsChat: ExpertsChatState;
  }
}
