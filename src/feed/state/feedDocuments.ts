/**
 * Holds the GraphQL operations of the feed as plain texts, with the shared field lists spliced in.
 * The feed and follow actions pass them to `sendOperation`, most of them with a shape that checks
 * the answer. A field that such a shape requires must therefore be selected here, or the post
 * can't be read.
 */
const likes = 'likes { userId friendIds reactions }';

/**
 * The shape of a post requires `id`, `userId`, `type`, `createdAt` and `content`; the other fields
 * may be missing.
 */
const userPost = `
  __typename id userId createdAt type comp program content ${likes} numLikes`;

const globalPost = `
  __typename id userId comp program senderHeader createdAt type content ${likes} numLikes slackId
  pollId poll { pollId question answers endTime results showResults userAnswer { answer } }`;

/**
 * Each item wraps its post in `userPost`, which `userFeedPost` unwraps. `getUserFeed` looks for
 * "FEEDgetUserFeed/id" in a failure, which names the `id` selected here.
 */
export const GET_USER_FEED = `query GetUserFeed {
  FEEDgetUserFeed { id userId posts { items { id userPost { ${userPost} } } nextToken } }
}`;

/**
 * The value sent as `$programs` also becomes part of the stored list's name.
 */
export const GET_GLOBAL_FEED = `query GetGlobalFeed($programs: AWSJSON) {
  FEEDlistGlobalPosts(programs: $programs) { items { ${globalPost} } nextToken }
}`;

/**
 * No poll is selected, so a post from this list comes without one, and the state has to keep the
 * poll it already knows.
 */
export const LIST_ALL_ARTIST_POSTS = `query ListAllArtistPosts($userId: String!, $limit: Int) {
  FEEDlistAllArtistPosts(userId: $userId, limit: $limit) {
    items { id userId content type createdAt program senderHeader comp ${likes} numLikes }
    nextToken
  }
}`;

export const GET_USER_UNFOLLOW = `query GetUserUnfollow {
  FEEDgetUserUnfollow { userId ids }
}`;

export const CREATE_USER_FEED = `mutation CreateUserFeed {
  FEEDcreateUserFeed { id }
}`;

/**
 * `tellFriends` sends the ids of accepted friends here, and skips the call if there are none.
 */
export const CREATE_FRIENDS = `mutation CreateFriends($input: FEEDCreateFriendsInput!) {
  FEEDcreateFriends(input: $input) { id friends }
}`;

export const CREATE_USER_UNFOLLOW = `mutation CreateUserUnfollow($input: FEEDCreateUserUnfollowInput!) {
  FEEDcreateUserUnfollow(input: $input) { userId ids }
}`;

export const DELETE_USER_UNFOLLOW = `mutation DeleteUserUnfollow($input: FEEDDeleteUserUnfollowInput!) {
  FEEDdeleteUserUnfollow(input: $input) { userId ids }
}`;

export const CREATE_USER_POST = `mutation CreateUserPost($input: FEEDCreateUserPostInput!) {
  FEEDcreateUserPost(input: $input) { id userId comp createdAt type content numLikes }
}`;

const postLike = 'id userId reaction createdAt post { id userId }';

export const CREATE_GLOBAL_POST_LIKE = `mutation CreateGlobalPostLike($input: FEEDCreateGlobalPostLikeInput!) {
  FEEDcreateGlobalPostLike(input: $input) { ${postLike} }
}`;

export const CREATE_USER_POST_LIKE = `mutation CreateUserPostLike($input: FEEDCreateUserPostLikeInput!) {
  FEEDcreateUserPostLike(input: $input) { ${postLike} }
}`;

export const CREATE_POLL_ANSWER = `mutation CreatePollAnswer($input: FEEDCreatePollAnswerInput!) {
  FEEDcreatePollAnswer(input: $input) { pollId userId answer }
}`;

export const CONNECT = `mutation Connect { FEEDconnect { userId presence } }`;
export const DISCONNECT = `mutation Disconnect { FEEDdisconnect { userId presence } }`;

export const ON_CREATE_GLOBAL_POST = `subscription OnCreateGlobalPost {
  onCreateGlobalPost { ${globalPost} }
}`;

/**
 * The likes come without `reactions`. Read with the shape for likes, each of them would become a
 * plain like.
 */
export const ON_DELETE_GLOBAL_POST = `subscription OnDeleteGlobalPost {
  onDeleteGlobalPost { id userId comp createdAt type content likes { userId friendIds } numLikes slackId }
}`;

/**
 * The post is wrapped in `userPost` as in the viewer's feed, so it fits the same shape.
 */
export const ON_CREATE_USER_FEED_POST = `subscription OnCreateUserFeedPost($userId: String!) {
  onCreateUserFeedPost(userId: $userId) {
    id userId userFeed { id userId posts { nextToken } }
    userPost { id userId comp program createdAt type content likes { userId friendIds } numLikes }
  }
}`;
