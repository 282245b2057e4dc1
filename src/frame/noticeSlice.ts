/*
 * Holds the stack of notices, which starts out empty.
 */
import { reducerOf } from '@/core/reducerOf';

export interface NoticeState {
  stack: unknown[];
}

const initial: NoticeState = { stack: [] };

export const noticeReducer = reducerOf(initial);
