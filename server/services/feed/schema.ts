/** In the inputs, some ids have the type `ID`, because the app may send them as numbers. */
export const schema = /* GraphQL */ `
  extend type Query {
    FEEDgetUserFeed: FEEDUserFeed
    FEEDlistGlobalPosts(programs: AWSJSON): FEEDGlobalPostConnection
    FEEDlistAllArtistPosts(userId: String!, limit: Int): FEEDGlobalPostConnection
    FEEDgetUserUnfollow: FEEDUserUnfollow
  }

  extend type Mutation {
    FEEDcreateUserPost(input: FEEDCreateUserPostInput!): FEEDUserPost @maybe
    FEEDcreateUserFeed: FEEDUserFeed @maybe
    FEEDcreateFriends(input: FEEDCreateFriendsInput!): FEEDFriends @maybe
    FEEDcreateUserUnfollow(input: FEEDCreateUserUnfollowInput!): FEEDUserUnfollow
    FEEDdeleteUserUnfollow(input: FEEDDeleteUserUnfollowInput!): FEEDUserUnfollow
    FEEDcreateGlobalPostLike(input: FEEDCreateGlobalPostLikeInput!): FEEDPostLike @maybe
    FEEDcreateUserPostLike(input: FEEDCreateUserPostLikeInput!): FEEDPostLike @maybe
    FEEDcreatePollAnswer(input: FEEDCreatePollAnswerInput!): FEEDPollAnswer @maybe
    FEEDconnect: FEEDPresence @maybe
    FEEDdisconnect: FEEDPresence @maybe
  }

  extend type Subscription {
    onCreateGlobalPost: FEEDGlobalPost
    onDeleteGlobalPost: FEEDGlobalPost
    onCreateUserFeedPost(userId: String!): FEEDUserFeedPost
  }

  type FEEDUserFeed {
    id: ID
    userId: String
    posts: FEEDUserFeedPostConnection
  }
  type FEEDUserFeedPostConnection {
    items: [FEEDUserFeedPost]
    nextToken: String @maybe
  }
  type FEEDUserFeedPost {
    id: ID
    userId: String
    userFeed: FEEDUserFeed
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
    likes: FEEDPostLikes @maybe
    numLikes: Int
  }
  type FEEDGlobalPostConnection {
    items: [FEEDGlobalPost]
    nextToken: String @maybe
  }
  type FEEDGlobalPost {
    id: ID
    userId: String
    comp: Int
    program: String
    senderHeader: AWSJSON @maybe
    createdAt: String
    type: String
    content: String
    likes: FEEDPostLikes @maybe
    numLikes: Int
    slackId: String @maybe
    pollId: String
    poll: FEEDPoll
  }
  type FEEDPostLikes {
    userId: String
    friendIds: AWSJSON
    reactions: AWSJSON
  }
  type FEEDPostLike {
    id: ID
    userId: String
    reaction: Int
    createdAt: String
    post: FEEDLikedPost
  }
  type FEEDLikedPost {
    id: ID
    userId: String
  }
  type FEEDPresence {
    userId: String
    presence: String
  }
  type FEEDPoll {
    pollId: String
    question: String
    answers: AWSJSON
    endTime: Int
    results: AWSJSON @maybe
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
  input FEEDCreateGlobalPostLikeInput {
    globalPostLikePostId: ID!
    reaction: Int!
    userId: String!
  }
  input FEEDCreateUserPostLikeInput {
    userPostLikePostId: ID!
    reaction: Int!
    userId: String!
  }
  input FEEDCreatePollAnswerInput {
    pollId: String!
    userId: String!
    answer: Int!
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
`;
