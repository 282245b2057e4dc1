const likes = 'likes { userId friendIds reactions }';

const userPost = `
  __typename id userId createdAt type comp program content ${likes} numLikes`;

const globalPost = `
  __typename id userId comp program senderHeader createdAt type content ${likes} numLikes slackId
  pollId poll { pollId question answers endTime results showResults userAnswer { answer } }`;

export const GET_USER_FEED = `query GetUserFeed {
  FEEDgetUserFeed { id userId posts { items { id userPost { ${userPost} } } nextToken } }
}`;

export const GET_GLOBAL_FEED = `query GetGlobalFeed($programs: AWSJSON) {
  FEEDlistGlobalPosts(programs: $programs) { items { ${globalPost} } nextToken }
}`;

export const GET_USER_UNFOLLOW = `query GetUserUnfollow {
  FEEDgetUserUnfollow { userId ids }
}`;

export const CREATE_USER_FEED = `mutation CreateUserFeed {
  FEEDcreateUserFeed { id }
}`;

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
  FEEDcreateUserPost(input: $input) { ${userPost} }
}`;
