import type { ChatMessage } from '../../state/chat/chatSlice';
import { kindOf } from '../../state/chat/kinds';
import { dayOf } from '../messages/calendar';

/** Messages that are shown together: several of one member, or one announcement, share or event. */
export interface ChatListEntry {
  /** The id of its oldest message. It may change when an older page comes. */
  id: string;
  newDay: boolean;
  messages: ChatMessage[];
}

// Cached, because the list is built anew for each message, and may have thousands.
const days = new WeakMap<ChatMessage, number>();

function dayOfMessage(message: ChatMessage): number {
  const day = days.get(message) ?? dayOf(message.createdAt);
  days.set(message, day);
  return day;
}

const isEvent = (message: ChatMessage) => kindOf(message) === 'event';

/**
 * Of the events before the first other message, keeps only the last one, and only if it is from the
 * same day.
 */
function trimmed(messages: ChatMessage[]): ChatMessage[] {
  const found = messages.findIndex((message) => !isEvent(message));
  const first = found < 0 ? messages.length : found;
  if (first === 0) return messages;
  const day = found < 0 ? dayOf(Date.now()) : dayOfMessage(messages[first]);
  return messages.slice(dayOfMessage(messages[first - 1]) < day ? first : first - 1);
}

/** Oldest first, like the messages. */
export function buildMessageList(messages: ChatMessage[]): ChatListEntry[] {
  const entries: ChatListEntry[] = [];
  trimmed(messages).forEach((message, index, all) => {
    const before = index ? all[index - 1] : undefined;
    const newDay = !!before && dayOfMessage(before) !== dayOfMessage(message);
    const goesOn =
      !newDay &&
      before?.memberId === message.memberId &&
      kindOf(before) === 'text' &&
      kindOf(message) === 'text';
    if (goesOn) entries[entries.length - 1].messages.push(message);
    else entries.push({ id: message.id, newDay, messages: [message] });
  });
  return entries;
}
