/*
 * Answers queries and mutations from the records of the world. Each function in `resolvers` gets a
 * viewer that `own` has checked, and `rootValue` offers the wrapped functions by field name, with
 * one list that needs no viewer. Mutations such as `FEEDcreateUserUnfollow` change the viewer or
 * the world in place and build their answer from the changed state, so a later query agrees with
 * it. Fields of type `AWSJSON` are given as JSON text.
 */
import { randomUUID } from 'node:crypto';
import { groupSettings, type Group, type Membership } from '../services/groups/records';
import type { Viewer } from '../contest/viewers';
import type { World } from '../world';
import { notYours } from './errors';

export interface Context {
  world: World;
  /** Null for a call that only the app's key authorises. */
  viewer: Viewer | null;
}

/**
 * GraphQL calls a function of the root value with the arguments first and then the context,
 * without a source object.
 */
type Resolver = (args: any, context: Context) => unknown;

/** A field of the signed-in viewer; one that names another user's id is refused. */
function own(name: string, give: (viewer: Viewer, world: World, args: any) => unknown): Resolver {
  return (args, { viewer, world }) => {
    // The id may stand beside the input or within it. If neither names one, the viewer is meant.
    const named = args.userId ?? args.input?.userId;
    if (!viewer || (named !== undefined && named !== viewer.userId)) throw notYours(name);
    return give(viewer, world, args);
  };
}

/**
 * These take the viewer for granted, so they may only be called through `own`.
 */
const resolvers: Record<string, (viewer: Viewer, world: World, args: any) => unknown> = {
  FEEDgetUserFeed: (viewer, world) => (viewer.hasFeed ? userFeed(viewer, world) : null),
  FEEDgetUserUnfollow: (viewer) => unfollowList(viewer),
  GROUPgetMember: (viewer, world) => (viewer.isMember ? member(viewer, world) : null),
  RANKgetRank: ({ userId, contest }) => contest && { userId, rank: contest.rank },
  CHATgetUserUnreadMessages: ({ userId }, world) => ({
    userId,
    items: membershipsOf(userId, world).map(([group, { unread }]) => ({
      groupId: group.id,
      count: unread,
    })),
  }),
  getAnnouncement: ({ announcement }) => announcement,

  // The input is spread first, so that it can't replace the id, the user or the time set here.
  FEEDcreateUserPost: ({ userId }, world, { input }) => {
    const post = {
      ...input,
      id: randomUUID(),
      userId,
      createdAt: new Date().toISOString(),
      numLikes: 0,
    };
    // `userFeed` doesn't sort, so its order, newest first, rests on adding at the front.
    world.posts.unshift(post);
    return post;
  },
  FEEDcreateUserFeed: (viewer, world) => {
    viewer.hasFeed = true;
    return userFeed(viewer, world);
  },
  FEEDcreateFriends: ({ userId }, _, { input }) => ({ id: userId, friends: input.friends }),
  // The inputs carry one id, the answers the whole list.
  FEEDcreateUserUnfollow: (viewer, _, { input }) => {
    // An ID arrives as text, hence `Number`. The set drops repeats: [3, 5] and "5" give [3, 5].
    viewer.unfollows = [...new Set([...viewer.unfollows, Number(input.ids)])];
    return unfollowList(viewer);
  },
  FEEDdeleteUserUnfollow: (viewer, _, { input }) => {
    viewer.unfollows = viewer.unfollows.filter((id) => id !== Number(input.ids));
    return unfollowList(viewer);
  },
  GROUPcreateMember: (viewer, world, { input }) => {
    // `own` looks only for `userId`, and this input calls it `id`, so it needs its own check.
    if (input.id !== viewer.userId) throw notYours('GROUPcreateMember');
    viewer.isMember = true;
    return member(viewer, world);
  },
};

export const rootValue: Record<string, Resolver> = {
  FEEDlistGlobalPosts: () => ({ items: [], nextToken: null }),
  ...Object.fromEntries(Object.entries(resolvers).map(([name, give]) => [name, own(name, give)])),
};

/** Newest first: what the viewer and their friends have done. */
function userFeed({ userId, friends }: Viewer, world: World) {
  const isNear = (id: string) => id === userId || friends.get(id) === 'FRIENDS';
  const posts = world.posts.filter((post) => isNear(post.userId));
  return {
    id: userId,
    userId,
    posts: {
      items: posts.map((post) => ({ id: post.id, userId, userPost: post })),
      nextToken: null,
    },
  };
}

const unfollowList = ({ userId, unfollows }: Viewer) => ({
  userId,
  ids: JSON.stringify(unfollows),
});

function membershipsOf(userId: string, world: World): [Group, Membership][] {
  return world.groups.flatMap((group) => {
    const membership = group.members.find((one) => one.userId === userId);
    return membership ? [[group, membership] as [Group, Membership]] : [];
  });
}

/**
 * The id of a membership joins both ids, as in "finalen-vera". `numMembers` leaves out pending
 * members: three, one of them pending, give 2.
 */
function member({ userId, username }: Viewer, world: World) {
  return {
    id: userId,
    userName: username,
    settings: JSON.stringify(groupSettings),
    groups: {
      items: membershipsOf(userId, world).map(([group, { role, muted, presence }]) => ({
        id: `${group.id}-${userId}`,
        groupId: group.id,
        memberId: userId,
        role,
        muted,
        presence,
        createdAt: group.createdAt,
        updatedAt: group.createdAt,
        group: {
          ...group,
          numMembers: group.members.filter((one) => one.role !== 'PENDING').length,
          updatedAt: group.createdAt,
        },
      })),
      nextToken: null,
    },
  };
}
