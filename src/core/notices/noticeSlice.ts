import { reducerOf } from '../store/reducerOf';
import {
  clearAllNotices,
  dismissNotice,
  noticeAdded,
  removeAllWarnings,
  TROPHY,
  WARNING,
  type Notice,
} from './notices';

export interface NoticeState {
  /** In order of arrival. */
  stack: Notice[];
}

const initial: NoticeState = { stack: [] };

/** A trophy or a text is shown only once. */
const areDoubles = (one: Notice, other: Notice): boolean =>
  (one.tID !== undefined && one.tID === other.tID) ||
  (one.mess !== TROPHY && one.mess === other.mess);

function keep(state: NoticeState, isKept: (notice: Notice) => boolean): NoticeState {
  const stack = state.stack.filter(isKept);
  return stack.length === state.stack.length ? state : { stack };
}

export const noticeReducer = reducerOf(initial)
  .on(noticeAdded, (state, notice) =>
    state.stack.some((other) => areDoubles(notice, other))
      ? state
      : { stack: [...state.stack, notice] },
  )
  // A warning with a time limit stays: it tells what has failed, and nobody has read it yet.
  .on(removeAllWarnings, (state) => keep(state, ({ type, timed }) => type !== WARNING || !!timed))
  .on(dismissNotice, (state, id) => keep(state, (notice) => notice.id !== id))
  .on(clearAllNotices, (state) => keep(state, () => false));

declare module '@/core/store/RootState' {
  interface RootState {
    notice: NoticeState;
  }
}
