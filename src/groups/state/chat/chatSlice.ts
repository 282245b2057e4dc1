import { userLoggedIn, userLoggedOut } from '@/backend/user/userEvents';
import { action, afterRestore, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { byCodeUnits } from '@/core/values/compare';
import { isVisible } from './kinds';

export interface ChatMessage {
  id: string;
  memberId: string;
  /** ISO 8601 in UTC, so that sorting the texts sorts the times. */
  createdAt: string;
  content?: string;
  /**
   * The kind of message, such as a shared prediction. Missing for a text that a member has written.
   */
  messageType?: string;
  /** JSON: the reaction of each member, in the order in which the members first reacted. */
  reactions?: string;
  __typename?: string;
}

export interface MessagePage {
  items: ChatMessage[];
  /** The token for the next older page. Missing at the oldest one. */
  nextToken?: string;
}

/**
 * The value of `nextToken` when older messages were forgotten. Their pages must be read again, from
 * the newest on. No real token is empty.
 */
export const FROM_THE_START = '';

/** How many visible messages of a long chat stay when the older ones are forgotten. */
const KEPT = 100;

interface Chat {
  /** Oldest first. */
  messages: ChatMessage[];
  nextToken?: string;
  isPaging: boolean;
  /** The loaded messages have no gap up to this time. Newer messages may be missing. */
  wholeUntil: string;
  /**
   * How often the first page was requested. The app requests it whenever messages may be missing.
   * Only the answer to the latest request sets `isCaughtUp`, because the answer to an earlier one
   * may lack the newest messages.
   */
  gaps: number;
  /**
   * Whether the latest request for the first page has been answered. If so, no message is missing
   * between the newest one here and the next one that the subscription brings.
   */
  isCaughtUp: boolean;
  /** The id of the last message from this device that the service has accepted. */
  sent?: string;
}

/** The chats of one viewer. They are forgotten at a sign-out, and at a restart. */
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
/** `before` has the messages as they were when the page was requested. */
export const firstPageArrived =
  action<InGroup<{ page: MessagePage; gaps: number; before: ChatMessage[] }>>(
    'chatFirstPageArrived',
  );
export const olderPageAsked = action<InGroup>('chatOlderPageAsked');
/** `page` is missing if the call has failed. */
export const olderPageEnded =
  action<InGroup<{ token: string; page?: MessagePage }>>('chatOlderPageEnded');
/** Forgets the oldest messages of a long chat, once the viewer is back at the newest. */
export const olderLetGo = action<InGroup>('chatOlderLetGo');
export const messageHeard = action<InGroup<{ message: ChatMessage }>>('chatMessageHeard');
export const messageSent = action<InGroup<{ message: ChatMessage }>>('chatMessageSent');
export const reactionsChanged =
  action<InGroup<Pick<ChatMessage, 'id' | 'reactions'>>>('chatReactionsChanged');

const byTime = ({ createdAt: one }: ChatMessage, { createdAt: other }: ChatMessage) =>
  byCodeUnits(one, other);

const later = (one: string, other = '') => (one > other ? one : other);

/**
 * A known message is replaced only if its reactions have changed: nothing else in it can change.
 * Otherwise it stays the same object, and isn't drawn anew.
 */
function joined(held: ChatMessage[], arrived: ChatMessage[]): ChatMessage[] {
  const byId = new Map(held.map((message) => [message.id, message]));
  const news = arrived.filter(
    ({ id, reactions }) => !byId.has(id) || byId.get(id)?.reactions !== reactions,
  );
  if (!news.length) return held;
  news.forEach((message) => byId.set(message.id, message));
  return [...byId.values()].sort(byTime);
}

/**
 * A message may have arrived in the chat, or got reactions there, while the page was on its way.
 * Then the chat's copy replaces the one in the page.
 */
function upToDate(page: MessagePage, before: ChatMessage[], now: ChatMessage[]): MessagePage {
  const old = new Set(before);
  const newer = new Map(
    now.filter((message) => !old.has(message)).map((message) => [message.id, message]),
  );
  return { ...page, items: page.items.map((item) => newer.get(item.id) ?? item) };
}

/** A known message may arrive once more, without the reactions that it has got since. */
const withMessage = ({ messages }: Chat, message: ChatMessage) =>
  messages.some(({ id }) => id === message.id) ? messages : joined(messages, [message]);

function withFirstPage(chat: Chat, { items, nextToken }: MessagePage): Partial<Chat> {
  const times = items.map(({ createdAt }) => createdAt).sort();
  const wholeUntil = later(chat.wholeUntil, times.at(-1));
  if (!nextToken) return { messages: joined(chat.messages, items), nextToken, wholeUntil };
  if (times[0] <= chat.wholeUntil) return { messages: joined(chat.messages, items), wholeUntil };
  // There may be a gap between this page and the older messages. Remove those; scrolling up loads
  // them again.
  const newer = chat.messages.filter(({ createdAt }) => createdAt >= times[0]);
  return { messages: joined(newer, items), nextToken, wholeUntil };
}

const inChat =
  <Data extends InGroup>(change: (chat: Chat, data: Data) => Partial<Chat> | undefined) =>
  (state: ChatState, data: Data): ChatState => {
    const chat = chatOf({ chat: state }, data.groupId);
    const changes = change(chat, data);
    if (!changes) return state;
    return { ...state, chats: { ...state.chats, [data.groupId]: { ...chat, ...changes } } };
  };

export const chatReducer = reducerOf(initial)
  .on(
    firstPageAsked,
    inChat(({ gaps }) => ({ gaps: gaps + 1, isCaughtUp: false })),
  )
  .on(
    firstPageArrived,
    inChat((chat, { page, gaps, before }) => ({
      ...withFirstPage(chat, upToDate(page, before, chat.messages)),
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
      // If the token has changed, the first page was read again meanwhile. Then messages may be
      // missing between this older page and the chat, so don't add it.
      ...(page &&
        token === nextToken && {
          messages: joined(messages, page.items),
          nextToken: page.nextToken,
        }),
    })),
  )
  .on(
    olderLetGo,
    inChat(({ messages, isPaging }) => {
      const visible = messages.filter(isVisible);
      if (isPaging || visible.length <= 3 * KEPT) return undefined;
      const oldest = messages.indexOf(visible[visible.length - KEPT]);
      return { messages: messages.slice(oldest), nextToken: FROM_THE_START };
    }),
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
  // The login of the start may come when the viewer has opened a chat already.
  .on(afterRestore, (_, viewerId) => ({ ...initial, viewerId }))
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
