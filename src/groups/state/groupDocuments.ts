/**
 * Holds the GraphQL texts that the app sends about members, groups and unread messages. A fixed
 * text takes its values as variables, while an invitation is built anew for each call, because its
 * number of fields depends on how many users are invited. The fields asked for have to cover what
 * the shapes in `membership.ts` require: without `id` or `groupId`, for example, a changed
 * membership couldn't be read.
 */
const group = 'group { id name icon mission color open numMembers }';

export const GET_MEMBER = `query GetMember {
  GROUPgetMember {
    id userName settings
    groups { items { id groupId memberId role muted presence ${group} } nextToken }
    createdAt updatedAt
  }
}`;

export const CREATE_MEMBER = `
mutation CreateMember($input: GROUPCreateMemberInput!, $condition: GROUPModelMemberConditionInput) {
  GROUPcreateMember(input: $input, condition: $condition) {
    id userName
    groups { items { id groupId memberId role createdAt updatedAt } nextToken }
    createdAt updatedAt
  }
}`;

export const GET_GROUP = `query GetGroup($id: ID!) {
  GROUPgetGroup(id: $id) {
    id name icon mission color open numMembers
    members { items { id groupId memberId role createdAt updatedAt muted } nextToken }
    createdAt updatedAt
  }
}`;

export const UPDATE_GROUP_MEMBER = `
mutation UpdateGroupMember(
  $input: GROUPUpdateGroupMemberInput!, $condition: GROUPModelGroupMemberConditionInput
) {
  GROUPupdateGroupMember(input: $input, condition: $condition) {
    id groupId muted
    group { id name icon mission color open members { nextToken } createdAt updatedAt }
    memberId
    member { id userName groups { nextToken } createdAt updatedAt }
    presence role createdAt updatedAt
  }
}`;

/**
 * Asks for just the three fields that `removedMembership` requires.
 */
export const DELETE_GROUP_MEMBER = `
mutation DeleteGroupMember(
  $input: GROUPDeleteGroupMemberInput!, $condition: GROUPModelGroupMemberConditionInput
) {
  GROUPdeleteGroupMember(input: $input, condition: $condition) { id groupId memberId }
}`;

/**
 * One mutation that invites all these users. `JSON.stringify` quotes the ids, because a JSON string
 * is also a valid GraphQL string.
 */
export function invitationOf(groupId: string, userIds: string[]): string {
  // Each field needs an alias of its own, because GraphQL doesn't let one selection ask for the
  // same field with different arguments. Two users give `member0` and `member1`, and the answer
  // has a row under each.
  const fields = userIds.map((userId, index) => {
    const input = `memberId: ${JSON.stringify(userId)}, groupId: ${JSON.stringify(groupId)}, role: PENDING`;
    return `member${index}: GROUPcreateGroupMember(input: {${input}}) { id memberId groupId role }`;
  });
  // There must be at least one user: GraphQL doesn't accept empty braces.
  return `mutation {\n${fields.join('\n')}\n}`;
}

export const GET_UNREAD_MESSAGES = `query GetUnreadMessages {
  CHATgetUserUnreadMessages { userId items { groupId count } }
}`;

export const ON_UNREAD_MESSAGE = `subscription OnUnreadMessage($userId: ID!) {
  onUserUnreadMessages(userId: $userId) { groupId count }
}`;
