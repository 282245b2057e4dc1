/*
 * Builds a GraphQL schema from text and takes the names of its subscription fields from it. The
 * schema holds no resolvers: whoever executes a query must bring the functions, under the same
 * field names. The fields of the answers may all be null, so an error in one of them leaves the
 * others in place, while arguments marked `!` are refused before a resolver runs. `AWSJSON` is a
 * bare scalar that changes nothing on the way, so the resolvers must turn their values into text
 * themselves. A mistake in the text throws as soon as the module loads.
 */
import { buildSchema } from 'graphql';

/** Names as the app sends them; the ids that an input carries may come as number or text. */
export const schema = buildSchema(/* GraphQL */ `
  scalar AWSJSON

  type Query {
    FEEDgetUserFeed: FEEDUserFeed
    FEEDlistGlobalPosts(programs: AWSJSON): FEEDGlobalPostConnection
    FEEDgetUserUnfollow: FEEDUserUnfollow
    GROUPgetMember: GROUPMember
    RANKgetRank(userId: ID!): RANKUserRank
    CHATgetUserUnreadMessages: CHATUnreadMessages
    getAnnouncement(userId: ID!): Announcement
  }

  type Mutation {
    FEEDcreateUserPost(input: FEEDCreateUserPostInput!): FEEDUserPost
    FEEDcreateUserFeed: FEEDUserFeed
    FEEDcreateFriends(input: FEEDCreateFriendsInput!): FEEDFriends
    FEEDcreateUserUnfollow(input: FEEDCreateUserUnfollowInput!): FEEDUserUnfollow
    FEEDdeleteUserUnfollow(input: FEEDDeleteUserUnfollowInput!): FEEDUserUnfollow
    GROUPcreateMember(
      input: GROUPCreateMemberInput!
      condition: GROUPModelMemberConditionInput
    ): GROUPMember
  }

  type Subscription {
    onRankUpdated(userId: ID!): RANKUserRank
    onUserUnreadMessages(userId: ID!): CHATUnreadCount
    onAnnouncement(userId: ID!): Announcement
  }

  type FEEDUserFeed {
    id: ID
    userId: String
    posts: FEEDUserFeedPostConnection
  }
  type FEEDUserFeedPostConnection {
    items: [FEEDUserFeedPost]
    nextToken: String
  }
  type FEEDUserFeedPost {
    id: ID
    userId: String
    userPost: FEEDUserPost
  }
  type FEEDUserPost {
    id: ID
    userId: String
    comp: Int
    program: String
    createdAt: String
    type: String
    content: String
    likes: FEEDPostLikes
    numLikes: Int
  }
  type FEEDGlobalPostConnection {
    items: [FEEDGlobalPost]
    nextToken: String
  }
  type FEEDGlobalPost {
    id: ID
    userId: String
    comp: Int
    program: String
    senderHeader: AWSJSON
    createdAt: String
    type: String
    content: String
    likes: FEEDPostLikes
    numLikes: Int
    slackId: String
    pollId: String
    poll: FEEDPoll
  }
  type FEEDPostLikes {
    userId: String
    friendIds: AWSJSON
    reactions: AWSJSON
  }
  type FEEDPoll {
    pollId: String
    question: String
    answers: AWSJSON
    endTime: Int
    results: AWSJSON
    showResults: Boolean
    userAnswer: FEEDPollAnswer
  }
  type FEEDPollAnswer {
    pollId: String
    userId: String
    answer: Int
  }
  type FEEDUserUnfollow {
    userId: String
    ids: AWSJSON
  }
  type FEEDFriends {
    id: ID
    friends: [String]
  }
  input FEEDCreateUserPostInput {
    userId: String!
    comp: Int
    type: String!
    content: String
  }
  input FEEDCreateFriendsInput {
    friends: [String!]!
  }
  input FEEDCreateUserUnfollowInput {
    ids: ID!
  }
  input FEEDDeleteUserUnfollowInput {
    ids: ID!
  }

  type GROUPMember {
    id: ID
    userName: String
    settings: AWSJSON
    groups: GROUPGroupMemberConnection
    createdAt: String
    updatedAt: String
  }
  type GROUPGroupMemberConnection {
    items: [GROUPGroupMember]
    nextToken: String
  }
  type GROUPGroupMember {
    id: ID
    groupId: ID
    memberId: ID
    role: GROUPRole
    muted: Boolean
    presence: Float
    group: GROUPGroup
    createdAt: String
    updatedAt: String
  }
  enum GROUPRole {
    PENDING
    MEMBER
    OWNER
  }
  type GROUPGroup {
    id: ID
    name: String
    icon: Int
    mission: String
    color: Int
    open: Boolean
    numMembers: Int
    createdAt: String
    updatedAt: String
  }
  input GROUPCreateMemberInput {
    id: ID!
    userName: String
  }
  input GROUPModelMemberConditionInput {
    userName: AWSJSON
  }

  type RANKUserRank {
    userId: ID
    rank: RANKRank
  }
  type RANKRank {
    rank: Int
    score: Int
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
  type Announcement {
    userId: ID
    type: String
    createdAt: String
  }
`);

/**
 * Read from the schema, so that a new field of `Subscription` joins this list without a second
 * edit. The names keep the order of the text: `onRankUpdated`, `onUserUnreadMessages`,
 * `onAnnouncement`. Without a `Subscription` type the list would be empty. `applyEvent` compares
 * with the same names as plain text, so renaming a field here needs the same change there:
 * otherwise its event would no longer change the world, and no error would tell of it.
 */
export const subscriptionFields = Object.keys(schema.getSubscriptionType()?.getFields() ?? {});
