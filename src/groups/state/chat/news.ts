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
  // While the list of members is missing or incomplete, somebody who isn't in it counts as a
  // member.
  return row ? isJoined(row) : !members || !!hasMoreMembers;
};

/**
 * Whether a message shows that the group has changed. Some messages say so, such as one about a new
 * name. A text shows it if its sender isn't a member in the stored list: they must have joined
 * since. Only the TV programme ("BRAKKO") can write without being a member.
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

/** The id of the newest message that tells of a change since the group's members were read. */
export function latestNews(state: RootState, groupId: string): string | undefined {
  const time = membershipOf(state, groupId)?.membersAsOf;
  return messagesSince(state, groupId, time ?? '').findLast(
    // If it isn't known when the list of members was read, every message counts, whatever it says,
    // so that the list is read again.
    (message) => !time || isNews(state, groupId, message),
  )?.id;
}

/**
 * The stored list of members may be old, so this first looks at somebody's latest message since the
 * list was read. If it says that they have left, they are out. Any other message shows that they
 * are in, because only members can write.
 */
export function isInGroup(state: RootState, groupId: string, memberId: string): boolean {
  const time = membershipOf(state, groupId)?.membersAsOf;
  const latest = messagesSince(state, groupId, time ?? '').findLast(
    // If it isn't known when the list was read, an ordinary message may be older than the list. Its
    // sender may have been removed since, and the chat doesn't tell that. So look only at messages
    // about joining and leaving.
    ({ memberId: sender, messageType }) =>
      sender === memberId && (time || messageType === JOINED || messageType === LEFT),
  );
  return latest ? latest.messageType !== LEFT : isListed(state, groupId, memberId);
}
