/*
 * Answers the feed's GraphQL fields and applies announced global posts to the kept ones. Queries
 * take kept posts newest first, filter them, and let `page` shape each one for the asking viewer.
 * Mutations change the same posts and the viewer's reader record, so a later query shows the
 * result. In `open` the viewer may be null, while `own` uses its viewer without such a check. Both
 * kinds of like end in `react`.
 */
import { lacksApproval, type Viewer } from '../../contest/viewers';
import { notYours, serviceError } from '../../graphql/errors';
import type { GraphqlShare } from '../../service';
import { isRecord, readJson } from '../../wire/json';
import type { World } from '../../world';
import { publishUserPost } from './publish';
import {
  addReaction,
  follows,
  globalPostsIn,
  isSelfOrFriend,
  keptPost,
  newestFirst,
  readerOf,
  postFor,
  userPostsIn,
  type Post,
} from './records';

const PAGE = 100;

/** The types of posts that a viewer's app may create. */
const USER_POSTS = ['VOTE', 'TROPHY', 'CHECKIN'];

/**
 * A null or absent limit means 100, but a limit of 0 gives an empty list. Posts past the limit are
 * dropped, and the null `nextToken` offers no further page.
 */
const page = (world: World, viewer: Viewer | null, posts: Post[], limit?: number | null) => ({
  items: posts.slice(0, limit ?? PAGE).map((post) => postFor(world, viewer, post)),
  nextToken: null,
});

export const open: GraphqlShare['open'] = {
  FEEDlistGlobalPosts: (world, viewer, { programs }) => {
    const asked = readJson(programs);
    // Anything but an array lets posts of any programme through. With `["ef"]`, the posts of `ef`
    // and `news` pass.
    const isAsked = (program: unknown) =>
      !Array.isArray(asked) || [...asked, 'news'].includes(program);
    // A sparse world skips the unfollow check, so the viewer's unfollows hide nothing there.
    const isWanted = ({ fields }: Post) =>
      isAsked(fields.program) && (!!world.sparse || follows(viewer, fields));
    return page(world, viewer, newestFirst(globalPostsIn(world)).filter(isWanted));
  },
  // Here, `userId` is the artist or host whose posts are wanted, not the caller. So this query
  // can't be in `own`, where every `userId` must be the caller's.
  FEEDlistAllArtistPosts: (world, viewer, { userId, limit }) => {
    // A field in `open` can be asked without a viewer, so this one has to refuse that itself.
    if (!viewer) throw notYours('FEEDlistAllArtistPosts');
    const posts = newestFirst(globalPostsIn(world));
    // Unfollows aren't looked at here: whoever asks for one sender gets their posts. The filter
    // runs before `page` cuts the list, so `limit` counts this sender's posts only.
    return page(
      world,
      viewer,
      posts.filter(({ fields }) => String(fields.userId) === userId),
      limit,
    );
  },
};

export const own: GraphqlShare['own'] = {
  // Null until `FEEDcreateUserFeed`, or `settle` in the feed service, has set `hasFeed`.
  FEEDgetUserFeed: (world, viewer) => (readerOf(viewer).hasFeed ? userFeed(viewer, world) : null),
  FEEDgetUserUnfollow: (_, viewer) => unfollowList(viewer),

  FEEDcreateUserPost(world, viewer, { input }) {
    if (lacksApproval(viewer)) throw notYours('FEEDcreateUserPost');
    if (!USER_POSTS.includes(input.type)) throw notYours(`posts of the type "${input.type}"`);
    return publishUserPost(world, input);
  },
  FEEDcreateUserFeed: (world, viewer) => {
    readerOf(viewer).hasFeed = true;
    return userFeed(viewer, world);
  },
  FEEDcreateFriends: (_, { userId }, { input }) => ({ id: userId, friends: input.friends }),
  // Despite its name, `ids` is the id of a single sender.
  FEEDcreateUserUnfollow: (_, viewer, { input }) => {
    const reader = readerOf(viewer);
    // The input type `ID` arrives as a string, but `follows` looks for a number, hence `Number`.
    // The set keeps a repeated call from adding an id twice: 31 and 31 again give `[31]`.
    reader.unfollows = [...new Set([...reader.unfollows, Number(input.ids)])];
    return unfollowList(viewer);
  },
  FEEDdeleteUserUnfollow: (_, viewer, { input }) => {
    const reader = readerOf(viewer);
    reader.unfollows = reader.unfollows.filter((id) => id !== Number(input.ids));
    return unfollowList(viewer);
  },

  FEEDcreateGlobalPostLike: (world, viewer, { input }) =>
    react(viewer, globalPostsIn(world).get(input.globalPostLikePostId), input.reaction),
  FEEDcreateUserPostLike: (world, viewer, { input }) => {
    const post = userPostsIn(world).get(input.userPostLikePostId);
    // A missing post passes this check on purpose of order: `react` then refuses it as unknown.
    if (post && !world.viewers.areFriends(viewer, String(post.fields.userId)))
      throw notYours('this post');
    return react(viewer, post, input.reaction);
  },
  FEEDcreatePollAnswer: (world, { userId }, { input }) => {
    const { pollId, answer } = input;
    // Global posts are kept by post id, which need not equal the poll's id, so the poll is
    // searched for.
    const post = [...globalPostsIn(world).values()].find(
      ({ fields: { poll } }) => isRecord(poll) && poll.pollId === pollId,
    );
    const poll = post?.fields.poll;
    if (!post || !isRecord(poll)) throw refused('There is no such poll.');
    // The same answer again is no fault: the app repeats a call that got no reply.
    if (post.answers.get(userId) === answer) return input;
    const answers = readJson(poll.answers);
    // Comes after the check for a repeated answer, so a repeat succeeds even once the poll has
    // closed, while a different second answer is refused.
    if (post.answers.has(userId)) throw refused('The poll has been answered already.');
    // `endTime` is in seconds and the clock in milliseconds. The negated comparison also refuses a
    // poll without a usable end, because comparing with NaN is false.
    if (!(Date.now() < Number(poll.endTime) * 1000)) throw refused('The poll has closed.');
    if (!isRecord(answers) || !(answer in answers)) throw refused('The poll has no such answer.');
    post.answers.set(userId, answer);
    return input;
  },

  FEEDconnect: (_, { userId }) => ({ userId, presence: 'ONLINE' }),
  FEEDdisconnect: (_, { userId }) => ({ userId, presence: 'OFFLINE' }),
};

export const events: GraphqlShare['events'] = {
  // Everybody gets every new post, so there is no `mayHear`. The app hides posts whose sender the
  // viewer has unfollowed.
  onCreateGlobalPost: {
    // Ids are kept as strings, since likes look posts up by a GraphQL `ID`, which is a string.
    apply(world, event) {
      const posts = globalPostsIn(world);
      // A post that is announced again keeps its reactions.
      if (!posts.has(String(event.id))) posts.set(String(event.id), keptPost(event));
    },
  },
  onDeleteGlobalPost: { apply: (world, { id }) => globalPostsIn(world).delete(String(id)) },
};

const refused = (why: string) => serviceError('BadRequest', why);

/**
 * The reply tells the reaction that is kept, not the one just sent. After a 5, sending a 6
 * succeeds but answers 5, and `numLikes` has risen only once.
 */
function react({ userId }: Viewer, post: Post | undefined, code: number) {
  if (!post) throw refused('There is no such post.');
  if (code < 1 || code > 8) throw refused('A reaction is 1 to 8.');
  addReaction(post, userId, code);
  return {
    id: `${post.fields.id}:${userId}`,
    userId,
    reaction: post.reactions.get(userId),
    createdAt: new Date().toISOString(),
    post: post.fields,
  };
}

/** What the viewer and their friends have done. */
function userFeed(viewer: Viewer, world: World) {
  const { userId } = viewer;
  // Filtered before `page` cuts, so strangers' posts don't use up the 100 places.
  const near = newestFirst(userPostsIn(world)).filter(({ fields }) =>
    isSelfOrFriend(world, viewer, fields.userId),
  );
  const items = page(world, viewer, near).items.map((userPost) => ({
    id: userPost.id,
    userId,
    userPost,
  }));
  return { id: userId, userId, posts: { items, nextToken: null } };
}

const unfollowList = (viewer: Viewer) => ({
  userId: viewer.userId,
  ids: JSON.stringify(readerOf(viewer).unfollows),
});
