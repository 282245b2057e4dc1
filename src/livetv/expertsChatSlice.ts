/*
 * Makes a reducer whose state starts with `activeExpertsChat` as null.
 */
import { reducerOf } from '@/core/reducerOf';

export interface ExpertsChatState {
  activeExpertsChat: unknown;
}

export const expertsChatReducer = reducerOf<ExpertsChatState>({ activeExpertsChat: null });
