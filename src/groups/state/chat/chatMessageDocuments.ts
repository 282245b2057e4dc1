/*
 * Holds the GraphQL documents of the group chat and the shapes that check the answers. Paging,
 * sending and the subscription request the same message fields and share one message shape, so a
 * message looks the same whichever way it arrives.
 */
import * as v from '@/core/shapes';

/**
 * Inserted into three documents below. A field added here must also be added to `message` if the
 * app is to rely on it.
 */
const fields = 'id content memberId createdAt reactions messageType __typename';

export const GET_GROUP_MESSAGES = `
query GetGroupMessages($groupId: ID!, $limit: Int, $nextToken: String) {
  CHATgetGroupMessages(groupId: $groupId, limit: $limit, nextToken: $nextToken) {
    items { ${fields} }
    nextToken __typename
  }
}`;

export const CREATE_MESSAGE = `
mutation CreateMessage($input: CHATCreateMessageInput!, $condition: CHATModelMessageConditionInput) {
  CHATcreateMessage(input: $input, condition: $condition) { groupId ${fields} }
}`;

export const ON_CREATE_MESSAGE = `subscription OnCreateMessage($groupId: ID!) {
  onCreateMessage(groupId: $groupId) { ${fields} }
}`;

export const SET_USER_READ = `mutation SetUserRead($userId: ID!, $groupId: ID!) {
  CHATsetUserRead(userId: $userId, groupId: $groupId) { userId groupId count }
}`;

export const ADD_REACTION = `mutation AddReaction($input: CHATUpdateMessageInput!) {
  CHATaddReaction(input: $input) { id groupId memberId reactions }
}`;

/**
 * The time of a message. It is always written in the same format, because messages are sorted by
 * this text.
 */
const time = v.pipe(
  v.string(),
  v.check((text) => !Number.isNaN(Date.parse(text))),
  v.transform((text) => new Date(text).toISOString()),
);

/**
 * Shared by whole messages and the answer to a reaction, so both carry reactions as the same
 * optional text.
 */
const reactions = v.maybe(v.string());

/**
 * Id, author and time are required. `createdAt` is rewritten in UTC: a time of 12:00 at +02:00
 * becomes 10:00:00.000Z, so comparing the texts compares the moments.
 */
const message = v.object({
  id: v.text,
  memberId: v.text,
  createdAt: time,
  content: v.maybe(v.text),
  messageType: v.maybe(v.string()),
  reactions,
  __typename: v.maybe(v.string()),
});

/** If there are no older messages, the service may leave the token out, or send an empty text. */
const nextToken = v.pipe(
  v.maybe(v.string()),
  v.transform((token) => token || undefined),
);

export const pageAnswer = v.object({
  CHATgetGroupMessages: v.object({ items: v.listOf(message), nextToken }),
});
export const createAnswer = v.object({ CHATcreateMessage: message });
export const messageEvent = v.object({ onCreateMessage: message });
export const reactionAnswer = v.object({
  CHATaddReaction: v.object({ id: v.text, groupId: v.text, reactions }),
});
