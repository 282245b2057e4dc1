import { randomUUID } from 'node:crypto';
import { records, type World } from '../../world';
import { PROGRAMME, seededMessages } from '../chat/seed';
import { groupsIn, isMember, type Group, type Membership } from './records';

export interface Message {
  id: string;
  groupId: string;
  /** Who wrote it, or who it is about. */
  memberId: string;
  content: string;
  /** null for an ordinary text. Otherwise it says what the message announces or shares. */
  messageType: string | null;
  reactions: string | null;
  createdAt: string;
}

export type Written = Pick<Message, 'memberId' | 'content' | 'messageType'> & Partial<Message>;

const lists = records('messages', () => new Map<string, Message[]>());

/** All messages of a group, oldest first. This is the stored list: a change to it is kept. */
export function messagesOf(world: World, { id }: Group): Message[] {
  if (!lists(world).has(id)) lists(world).set(id, seededMessages(id, world.seededAt));
  return lists(world).get(id)!;
}

export const findMessage = (world: World, id: unknown): Message | undefined =>
  groupsIn(world)
    .flatMap((group) => messagesOf(world, group))
    .find((message) => message.id === id);

export function setUnread(world: World, group: Group, row: Membership, count: number) {
  row.unread = count;
  const told = { userId: row.userId, groupId: group.id, count };
  world.subscriptions.publish('onUserUnreadMessages', told);
  return told;
}

/**
 * Adds a message to its group, and counts it as unread for the other members, unless the TV
 * programme (`PROGRAMME`) has written it. If the message has no time yet, it gets one that is later
 * than those of all messages before it.
 */
export function keepMessage(world: World, group: Group, written: Written): Message {
  const list = messagesOf(world, group);
  const next = Math.max(Date.now(), Date.parse(list.at(-1)?.createdAt ?? '') + 1 || 0);
  const createdAt = new Date(written.createdAt ?? next).toISOString();
  const message = { id: randomUUID(), reactions: null, ...written, groupId: group.id, createdAt };
  list.splice(list.findLastIndex((one) => one.createdAt <= createdAt) + 1, 0, message);
  if (message.memberId === PROGRAMME) return message;
  for (const row of group.members) {
    if (isMember(row) && row.userId !== message.memberId) {
      setUnread(world, group, row, row.unread + 1);
    }
  }
  return message;
}

export function writeMessage(world: World, group: Group, written: Written): Message {
  const message = keepMessage(world, group, written);
  world.subscriptions.publish('onCreateMessage', { ...message });
  return message;
}

/** Tells every watch party that a song begins. */
export function writeEvents(world: World, { at }: { at: number }) {
  const createdAt = new Date(at).toISOString();
  const event = { memberId: PROGRAMME, content: 'Nästa låt!', messageType: null, createdAt };
  for (const group of groupsIn(world)) {
    const isPartying = group.parties.some(
      ({ startTime, endTime }) => startTime <= createdAt && createdAt < endTime,
    );
    if (isPartying) writeMessage(world, group, event);
  }
}

type News = 'JOINED_GROUP' | 'LEFT_GROUP' | 'NAME_CHANGE' | 'ICON_CHANGE' | 'PARTY';

export const announce = (
  world: World,
  group: Group,
  memberId: string,
  news: News,
  content: string,
) => writeMessage(world, group, { memberId, content, messageType: `ANNOUNCEMENT_${news}` });
