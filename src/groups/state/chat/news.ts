import { lruMemoize } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { membershipOf } from '../matchGroupMembers';
import { isJoined } from '../membership';
import { chatOf, type ChatMessage } from './chatSlice';

const JOINED = 'ANNOUNCEMENT_JOINED_GROUP';
const LEFT = 'ANNOUNCEMENT_LEFT_GROUP';
const CHANGES = [JOINED, LEFT, 'ANNOUNCEMENT_NAME_CHANGE', 'ANNOUNCEMENT_ICON_CHANGE'];

const isListed = (state: RootState, groupId: string, memberId: string) => {
  const { members, hasMoreMembers } = membershipOf(state, groupId) ?? {};
  const row = members?.find((one) => one.memberId === memberId);
  // Nobody counts as gone until the members are loaded, or if only some of them are listed.
  return row ? isJoined(row) : !members || !!hasMoreMembers;
};

/**
 * Whether a message tells of a change that the device may not know. Only members can write, so a
 * sender who isn't in the list of members has joined.
 */
export const isNews = (
  state: RootState,
  groupId: string,
  { messageType, memberId }: ChatMessage,
): boolean =>
  messageType
    ? CHANGES.includes(messageType)
    : memberId !== 'BRAKKO' && !isListed(state, groupId, memberId);

const after = lruMemoize((messages: ChatMessage[], time: string) =>
  messages.filter(({ createdAt }) => createdAt > time),
);

const messagesSince = (state: RootState, groupId: string, time: string) =>
  after(chatOf(state, groupId).messages, time);

/** The id of the newest message that tells of a change since the list of members was read. */
export function latestNews(state: RootState, groupId: string): string | undefined {
  const time = membershipOf(state, groupId)?.membersAsOf;
  return messagesSince(state, groupId, time ?? '').findLast(
    // If nobody knows when the list was read, any message may be newer.
    (message) => !time || isNews(state, groupId, message),
  )?.id;
}

/**
 * Whether a sender is in the group. What they have sent since the list of members was read counts
 * more than the list. If nobody knows when that was, only a message that they have joined or left
 * does.
 */
export function isInGroup(state: RootState, groupId: string, memberId: string): boolean {
  const time = membershipOf(state, groupId)?.membersAsOf;
  const latest = messagesSince(state, groupId, time ?? '').findLast(
    ({ memberId: sender, messageType }) =>
      sender === memberId && (time || messageType === JOINED || messageType === LEFT),
  );
  return latest ? latest.messageType !== LEFT : isListed(state, groupId, memberId);
}
