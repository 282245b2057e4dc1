import { shallowEqual } from 'react-redux';

import type { ChatMessage } from '../../state/chat/chatSlice';
import { kindOf } from '../../state/chat/kinds';
import { buildMessageList, type ChatListEntry } from './buildMessageList';

/**
 * When older messages are loaded, a day or a name may appear or disappear above a bubble. Days and
 * names are rows of their own, so that the bubble keeps its key and its height, and the list
 * doesn't jump.
 */
export type Row = { key: string } & (
  | { kind: 'day'; time: string }
  | { kind: 'sender'; memberId: string }
  | { kind: 'text'; message: ChatMessage; isSub: boolean; isLast: boolean }
  | { kind: 'announcement' | 'share'; message: ChatMessage }
);

function rowsOfEntry({ id, newDay, messages }: ChatListEntry, viewerId: string | null): Row[] {
  const [first] = messages;
  const kind = kindOf(first);
  if (kind === 'event' || first.__typename !== 'CHATMessage') return [];
  if (kind !== 'text') return [{ key: `message ${id}`, kind, message: first }];

  const { memberId, createdAt } = first;
  const rows: Row[] = [];
  if (newDay) rows.push({ key: `day ${id}`, kind: 'day', time: createdAt });
  if (memberId !== viewerId) rows.push({ key: `sender ${id}`, kind: 'sender', memberId });
  messages.forEach((message, index) => {
    const isLast = index === messages.length - 1;
    rows.push({ key: `message ${message.id}`, kind, message, isSub: index > 0, isLast });
  });
  return rows;
}

/** A row that hasn't changed stays the same object, so the list doesn't draw it again. */
export function createRows() {
  let kept = new Map<string, Row>();
  return (messages: ChatMessage[], viewerId: string | null): Row[] => {
    const rows = buildMessageList(messages)
      .flatMap((entry) => rowsOfEntry(entry, viewerId))
      .map((row) => {
        const before = kept.get(row.key);
        return before && shallowEqual(before, row) ? before : row;
      });
    kept = new Map(rows.map((row) => [row.key, row]));
    return rows;
  };
}
