import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface ExpertsChatState {
  activeExpertsChat: unknown;
}

/** No service starts a chat with experts today, so nothing dispatches this. */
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
