import { randomUUID } from 'node:crypto';
import type { Viewer } from '../../contest/viewers';
import type { GraphqlShare } from '../../service';
import type { World } from '../../world';
import { postsIn, readerOf } from './records';

export const open: GraphqlShare['open'] = {
  FEEDlistGlobalPosts: () => ({ items: [], nextToken: null }),
};

export const own: GraphqlShare['own'] = {
  FEEDgetUserFeed: (world, viewer) => (readerOf(viewer).hasFeed ? userFeed(viewer, world) : null),
  FEEDgetUserUnfollow: (_, viewer) => unfollowList(viewer),

  FEEDcreateUserPost: (world, { userId }, { input }) => {
    const post = {
      ...input,
      id: randomUUID(),
      userId,
      createdAt: new Date().toISOString(),
      numLikes: 0,
    };
    postsIn(world).unshift(post);
    return post;
  },
  FEEDcreateUserFeed: (world, viewer) => {
    readerOf(viewer).hasFeed = true;
    return userFeed(viewer, world);
  },
  FEEDcreateFriends: (_, { userId }, { input }) => ({ id: userId, friends: input.friends }),
  // The inputs carry one id, the answers the whole list.
  FEEDcreateUserUnfollow: (_, viewer, { input }) => {
    const reader = readerOf(viewer);
    reader.unfollows = [...new Set([...reader.unfollows, Number(input.ids)])];
    return unfollowList(viewer);
  },
  FEEDdeleteUserUnfollow: (_, viewer, { input }) => {
    const reader = readerOf(viewer);
    reader.unfollows = reader.unfollows.filter((id) => id !== Number(input.ids));
    return unfollowList(viewer);
  },
};

/** Newest first: what the viewer and their friends have done. */
function userFeed({ userId, friends }: Viewer, world: World) {
  const isNear = (id: string) => id === userId || friends.get(id) === 'FRIENDS';
  const posts = postsIn(world).filter((post) => isNear(post.userId));
  return {
    id: userId,
    userId,
    posts: {
      items: posts.map((post) => ({ id: post.id, userId, userPost: post })),
      nextToken: null,
    },
  };
}

const unfollowList = (viewer: Viewer) => ({
  userId: viewer.userId,
  ids: JSON.stringify(readerOf(viewer).unfollows),
});
