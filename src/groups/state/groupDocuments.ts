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

export const GET_UNREAD_MESSAGES = `query GetUnreadMessages {
  CHATgetUserUnreadMessages { userId items { groupId count } }
}`;

export const ON_UNREAD_MESSAGE = `subscription OnUnreadMessage($userId: ID!) {
  onUserUnreadMessages(userId: $userId) { groupId count }
}`;
