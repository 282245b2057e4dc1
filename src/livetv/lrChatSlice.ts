/*
 * Makes a reducer whose state starts with `activeLR` as null.
 */
import { reducerOf } from '@/core/reducerOf';

export interface LrChatState {
  activeLR: unknown;
}

export const lrChatReducer = reducerOf<LrChatState>({ activeLR: null });
