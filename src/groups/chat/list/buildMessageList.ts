import type { ChatMessage } from '../../state/chat/chatSlice';
import { kindOf } from '../../state/chat/kinds';
import { dayOf } from '../messages/calendar';

/**
 * Messages that belong together: texts that a member has written in a row on the same day, or one
 * message of another kind.
 */
export interface ChatListEntry {
  /** The id of the entry's oldest message. It may change when older messages are loaded. */
  id: string;
  newDay: boolean;
  messages: ChatMessage[];
}

// Remembers the day of each message: whenever a message arrives, the list is built anew, and it may
// have thousands.
const days = new WeakMap<ChatMessage, number>();

function dayOfMessage(message: ChatMessage): number {
  const day = days.get(message) ?? dayOf(message.createdAt);
  days.set(message, day);
  return day;
}

const isEvent = (message: ChatMessage) => kindOf(message) === 'event';

/**
 * The first visible message should have no heading for its day, but after a hidden one of an
 * earlier day it would get a heading. So this drops the TV programme's hidden messages at the
 * beginning.
 */
function trimmed(messages: ChatMessage[]): ChatMessage[] {
  const found = messages.findIndex((message) => !isEvent(message));
  const first = found < 0 ? messages.length : found;
  if (first === 0) return messages;
  const day = found < 0 ? dayOf(Date.now()) : dayOfMessage(messages[first]);
  // The last hidden message stays if it is from the same day. Without that message, the screen
  // would look the same.
  return messages.slice(dayOfMessage(messages[first - 1]) < day ? first : first - 1);
}

/** Both lists begin with the oldest. */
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
