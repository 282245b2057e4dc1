import { randomUUID } from 'node:crypto';
import { records, type World } from '../../world';
import type { Group } from './records';

export interface Message {
  id: string;
  groupId: string;
  /** Who wrote it, or whom it is about. */
  memberId: string;
  content: string;
  /** Null for what a member has typed. */
  messageType: string | null;
  reactions: string | null;
  createdAt: string;
}

const lists = records(() => new Map<string, Message[]>());

/** The group's own list, oldest first. */
export function messagesOf(world: World, { id }: Group): Message[] {
  if (!lists(world).has(id)) lists(world).set(id, []);
  return lists(world).get(id)!;
}

/** Every message of a group comes into its list here. */
export function writeMessage(
  world: World,
  group: Group,
  written: Pick<Message, 'memberId' | 'content' | 'messageType'>,
): Message {
  const createdAt = new Date().toISOString();
  const message = { id: randomUUID(), groupId: group.id, reactions: null, createdAt, ...written };
  messagesOf(world, group).push(message);
  return message;
}

type News = 'JOINED_GROUP' | 'LEFT_GROUP' | 'NAME_CHANGE' | 'ICON_CHANGE' | 'PARTY';

export const announce = (
  world: World,
  group: Group,
  memberId: string,
  news: News,
  content: string,
) => writeMessage(world, group, { memberId, content, messageType: `ANNOUNCEMENT_${news}` });
