import { sendOperation, type Context } from '@/backend/graphql/sendOperation';
import { GET_GROUP_MESSAGES, pageAnswer } from './chatMessageDocuments';
import type { ChatMessage, MessagePage } from './chatSlice';

/** Which group's messages are read, and the viewer who reads them. */
export interface Reading {
  groupId: string;
  userId: string;
  context: Context;
}

/**
 * Reads a page of messages: the newest or, with a token, older ones. The service may send an empty
 * page although there are older messages. Then this goes on to the next page.
 */
export async function readPage(
  { groupId, userId, context }: Reading,
  token?: string,
): Promise<MessagePage> {
  for (let nextToken = token; ;) {
    const asked = { groupId, userId, nextToken };
    const answer = await sendOperation(GET_GROUP_MESSAGES, asked, context, pageAnswer);
    const page = answer.CHATgetGroupMessages;
    // If the service names this very page as the next one, leave out `nextToken`. Otherwise the
    // page would be read again and again.
    if (page.nextToken === nextToken) return { items: page.items };
    if (page.items.length || !page.nextToken) return page;
    nextToken = page.nextToken;
  }
}

/** Looks for a message, from the newest back to the time `since`. */
export async function findMessage(
  reading: Reading,
  since: number,
  isIt: (message: ChatMessage) => boolean,
): Promise<ChatMessage | undefined> {
  for (let token: string | undefined; ;) {
    const { items, nextToken } = await readPage(reading, token);
    const found = items.find(isIt);
    const isFurther = items.some(({ createdAt }) => Date.parse(createdAt) < since);
    if (found || isFurther || !nextToken) return found;
    token = nextToken;
  }
}
