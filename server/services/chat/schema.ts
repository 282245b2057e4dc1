/**
 * Declares the chat's part of the GraphQL API, which `own` in the resolvers answers for queries
 * and mutations, and the chat service's `events` for subscriptions. Messages come in pages: each
 * `nextToken` leads to older ones. `reactions` is JSON inside a text. A caller sends one object
 * such as {"vera":3}, and the message holds a list such as [{"vera":3},{"lo":5}].
 */
export const schema = /* GraphQL */ `
  extend type Query {
    CHATgetGroupMessages(groupId: ID!, limit: Int, nextToken: String): CHATModelMessageConnection
    CHATgetUserUnreadMessages: CHATUnreadMessages
  }

  extend type Mutation {
    CHATcreateMessage(
      input: CHATCreateMessageInput!
      condition: CHATModelMessageConditionInput
    ): CHATMessage
    CHATaddReaction(input: CHATUpdateMessageInput!): CHATMessage
    CHATsetUserRead(userId: ID!, groupId: ID!): CHATUnreadCount @maybe
  }

  extend type Subscription {
    onCreateMessage(groupId: ID!): CHATMessage
    onUserUnreadMessages(userId: ID!): CHATUnreadCount
  }

  type CHATMessage {
    id: ID!
    groupId: ID
    memberId: ID
    content: String
    messageType: String
    reactions: String
    createdAt: String
  }
  type CHATModelMessageConnection {
    items: [CHATMessage]
    "An empty text, or none, after the oldest message."
    nextToken: String
  }
  type CHATUnreadMessages {
    userId: ID
    items: [CHATUnreadCount]
  }
  type CHATUnreadCount {
    userId: ID
    groupId: ID
    count: Int
  }

  input CHATCreateMessageInput {
    id: ID!
    memberId: ID!
    groupId: ID!
    content: String!
  }
  input CHATUpdateMessageInput {
    id: ID!
    reactions: String!
  }
  input CHATModelMessageConditionInput {
    id: ID
  }
`;
