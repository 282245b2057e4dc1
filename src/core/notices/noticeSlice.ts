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

/** Trophies are told apart by their code, all other banners by `mess`. */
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
  // Only warnings without a time limit, such as old announcements, are removed. The others tell
  // what has just happened.
  .on(removeAllWarnings, (state) => keep(state, ({ type, timed }) => type !== WARNING || !!timed))
  .on(dismissNotice, (state, id) => keep(state, (notice) => notice.id !== id))
  .on(clearAllNotices, (state) => keep(state, () => false));

declare module '@/core/store/RootState' {
  interface RootState {
    notice: NoticeState;
  }
}
