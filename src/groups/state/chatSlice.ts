import { userLoggedIn, userLoggedOut } from '@/backend/user/userEvents';
import { action, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { byCodeUnits } from '@/core/values/compare';

export interface ChatMessage {
  id: string;
  memberId: string;
  /** ISO 8601 in UTC, so that the texts sort as the times do. */
  createdAt: string;
  content?: string;
  /** None for a member's own words. */
  messageType?: string;
  /** JSON: who has reacted with which picture, in the order of their doing so. */
  reactions?: string;
  __typename?: string;
}

export interface MessagePage {
  items: ChatMessage[];
  /** Asks for the page before this one; none at the oldest. */
  nextToken?: string;
}

interface Chat {
  /** Oldest first. */
  messages: ChatMessage[];
  nextToken?: string;
  isPaging: boolean;
  /** Up to this time no message is missing. Later ones may have come after a gap. */
  wholeUntil: string;
  /** How often the first page has been asked for: once for each gap in listening. */
  gaps: number;
  /** The last gap has been read up on, so what is heard now follows without a hole. */
  isCaughtUp: boolean;
  /** The id of the last message that has left this device. */
  sent?: string;
}

/** In memory only, and one viewer's. */
interface ChatState {
  viewerId: string | null;
  chats: Partial<Record<string, Chat>>;
}

const initial: ChatState = { viewerId: null, chats: {} };
const unopened: Chat = {
  messages: [],
  isPaging: false,
  wholeUntil: '',
  gaps: 0,
  isCaughtUp: false,
};

export const chatOf = ({ chat }: Pick<RootState, 'chat'>, groupId: string): Chat =>
  chat.chats[groupId] ?? unopened;

type InGroup<More = unknown> = { groupId: string } & More;

export const firstPageAsked = action<InGroup>('chatFirstPageAsked');
export const firstPageArrived =
  action<InGroup<{ page: MessagePage; gaps: number }>>('chatFirstPageArrived');
export const olderPageAsked = action<InGroup>('chatOlderPageAsked');
/** Without a page, it has failed. */
export const olderPageEnded =
  action<InGroup<{ token: string; page?: MessagePage }>>('chatOlderPageEnded');
export const messageHeard = action<InGroup<{ message: ChatMessage }>>('chatMessageHeard');
export const messageSent = action<InGroup<{ message: ChatMessage }>>('chatMessageSent');
export const reactionsChanged =
  action<InGroup<Pick<ChatMessage, 'id' | 'reactions'>>>('chatReactionsChanged');

const byTime = ({ createdAt: one }: ChatMessage, { createdAt: other }: ChatMessage) =>
  byCodeUnits(one, other);

const later = (one: string, other = '') => (one > other ? one : other);

/** Only reactions ever change. Any other message stays the same object, and isn't drawn again. */
function joined(held: ChatMessage[], arrived: ChatMessage[]): ChatMessage[] {
  const byId = new Map(held.map((message) => [message.id, message]));
  const news = arrived.filter(
    ({ id, reactions }) => !byId.has(id) || byId.get(id)?.reactions !== reactions,
  );
  if (!news.length) return held;
  news.forEach((message) => byId.set(message.id, message));
  return [...byId.values()].sort(byTime);
}

/** A message that comes a second time knows nothing of the reactions since its first. */
const withMessage = ({ messages }: Chat, message: ChatMessage) =>
  messages.some(({ id }) => id === message.id) ? messages : joined(messages, [message]);

function withFirstPage(chat: Chat, { items, nextToken }: MessagePage): Partial<Chat> {
  const times = items.map(({ createdAt }) => createdAt).sort();
  const wholeUntil = later(chat.wholeUntil, times.at(-1));
  if (!nextToken) return { messages: joined(chat.messages, items), nextToken, wholeUntil };
  if (times[0] <= chat.wholeUntil) return { messages: joined(chat.messages, items), wholeUntil };
  // Nobody knows what lies between this page and the older messages: paging brings them again.
  const newer = chat.messages.filter(({ createdAt }) => createdAt >= times[0]);
  return { messages: joined(newer, items), nextToken, wholeUntil };
}

const inChat =
  <Data extends InGroup>(change: (chat: Chat, data: Data) => Partial<Chat>) =>
  (state: ChatState, data: Data): ChatState => {
    const chat = chatOf({ chat: state }, data.groupId);
    const changed = { ...chat, ...change(chat, data) };
    return { ...state, chats: { ...state.chats, [data.groupId]: changed } };
  };

export const chatReducer = reducerOf(initial)
  .on(
    firstPageAsked,
    inChat(({ gaps }) => ({ gaps: gaps + 1, isCaughtUp: false })),
  )
  .on(
    firstPageArrived,
    inChat((chat, { page, gaps }) => ({
      ...withFirstPage(chat, page),
      isCaughtUp: chat.isCaughtUp || gaps === chat.gaps,
    })),
  )
  .on(
    olderPageAsked,
    inChat(() => ({ isPaging: true })),
  )
  .on(
    olderPageEnded,
    inChat(({ messages, nextToken }, { token, page }) => ({
      isPaging: false,
      // A first page may have begun the paging anew meanwhile.
      ...(page &&
        token === nextToken && {
          messages: joined(messages, page.items),
          nextToken: page.nextToken,
        }),
    })),
  )
  .on(
    messageHeard,
    inChat((chat, { message }) => ({
      messages: withMessage(chat, message),
      wholeUntil: chat.isCaughtUp ? later(chat.wholeUntil, message.createdAt) : chat.wholeUntil,
    })),
  )
  .on(
    messageSent,
    inChat((chat, { message }) => ({ messages: withMessage(chat, message), sent: message.id })),
  )
  .on(
    reactionsChanged,
    inChat(({ messages }, { id, reactions }) => ({
      messages: messages.map((one) => (one.id === id ? { ...one, reactions } : one)),
    })),
  )
  .on(userLoggedIn, (state, { userId = null }) =>
    userId === state.viewerId ? state : { ...initial, viewerId: userId },
  )
  .on(userLoggedOut, () => initial)
  .on(resetAll, () => initial);

declare module '@/core/store/RootState' {
  interface RootState {
    chat: ChatState;
  }
}
