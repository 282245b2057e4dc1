import { createSelector } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import { isFriend } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { isOwnAddress, originOf } from '@/core/contest/ownAddress';
import type { RootState } from '@/core/store/RootState';
import { arenaCodes } from '@/rewards/state/arenaCodes';
import { arenaCodeIn, trophyIn } from './postContents';
import type { FeedPost } from './posts';

const own =
  <Field extends keyof UserRecord>(field: Field) =>
  (state: RootState) =>
    currentUser(state)?.[field];

/** Only what posts show of the viewer, so that a new token or counter redraws none of them. */
const ownEntry = createSelector(
  [own('userId'), own('username'), own('jury'), own('profileImage')],
  (userId = '', username, jury, profileImage): UserRecord => ({
    userId,
    username,
    jury,
    profileImage,
  }),
);

/** The viewer and their friends, by user id. The feed shows no posts of other viewers. */
export const friendsMap = createSelector([own('friends'), ownEntry], (friends = {}, me) => {
  const all = Object.entries(friends).filter(([, entry]) => isFriend(entry));
  return new Map([...all, [me.userId, me]]);
});

export const blankFilter = createSelector([({ app }: RootState) => app.programs], (programs) =>
  programs.map(({ short }) => short),
);

/** The programmes that the viewer has chosen and that still exist; null for all. */
const chosenPrograms = createSelector([own('feedFilter'), blankFilter], (filter, all) => {
  const left = all.length ? filter?.filter((code) => all.includes(code)) : filter;
  return left?.length ? left : null;
});

export const feedFilter = (state: RootState): string[] =>
  chosenPrograms(state) ?? blankFilter(state);

/** The filter as the service wants it; null for all programmes. */
export function programsOf(state: RootState): string | null {
  const chosen = chosenPrograms(state);
  return chosen && JSON.stringify(chosen);
}

/**
 * The servers with the pictures of the known trophies. A friend's post brings the address of its
 * picture, which could lead anywhere. So a trophy is shown only if its picture is on one of these
 * servers, or on the contest's own.
 */
const trophyHosts = createSelector(
  [
    ({ trophies }: RootState) => trophies.achievements,
    ({ trophies, user }: RootState) => trophies.users[user.currentUserId ?? '']?.achievements,
  ],
  (all, own = []) => {
    const trophies = [...all, ...own].flatMap((category) => category.trophies ?? []);
    return [...new Set(trophies.flatMap((one) => originOf(one.image_unlocked) ?? []))];
  },
);

/**
 * Whether the app shows a post. One that it can't draw would be an empty row in the list. Posts of
 * the contest's own types are shown only if they come from the global feed. In the viewer's own
 * feed, a friend may have sent them to look like the contest.
 */
const hasCard = createSelector(
  [
    friendsMap,
    ({ lineup }: RootState) => lineup.profiles,
    ({ lineup }: RootState) => lineup.competitions,
    ({ trophies }: RootState) => trophies.external,
    ({ app }: RootState) => app.state.current.seasonId,
    ({ app }: RootState) => app.settings,
    trophyHosts,
  ],
  (friends, hosts, competitions, rules, seasonId, services, pictureHosts) =>
    ({ kind, type, userId, content, comp }: FeedPost): boolean => {
      if (kind === 'global') {
        if (['ARTIST', 'BRAKKO_NEWS', 'CHAT'].includes(type)) return true;
        if (type === 'PROFILE')
          return hosts.some(({ profile_id }) => String(profile_id) === userId);
      }
      if (!friends.has(userId)) return false;
      if (type === 'TROPHY')
        return isOwnAddress(trophyIn(content)?.picture ?? '', services, pictureHosts);
      if (type !== 'CHECKIN') return /^(VOTE|REACTION_(CLAP|BLOWN|CRY|WINNER))$/.test(type);
      const isInArena = arenaCodes(rules, seasonId).includes(arenaCodeIn(content));
      return isInArena && competitions.some(({ competition_id }) => competition_id === comp);
    },
);

/** Posts with the same time keep their order. Not every phone's `sort` does that by itself. */
const newestFirst = (posts: FeedPost[]) =>
  posts
    .map((post, place) => ({ post, place }))
    .sort((one, other) => other.post.createdAt - one.post.createdAt || one.place - other.place)
    .map(({ post }) => post);

/**
 * The keys of the posts in the global feed. Each choice of programmes has its own list. Until the
 * list of a new choice is loaded, this returns the latest list of another choice. `startPagePosts`
 * then leaves out the posts of programmes that aren't chosen.
 */
function globalKeys(state: RootState): string[] | undefined {
  const { lists } = state.feed;
  const last = () =>
    Object.entries(lists)
      .flatMap(([name, list]) => (list && name.startsWith('global ') ? list : []))
      .sort((one, other) => other.askedAt - one.askedAt)[0];
  return (lists[`global ${programsOf(state)}`] ?? last())?.keys;
}

const keptPosts = ({ feed }: RootState) => feed.posts;

/**
 * The posts of the global feed and of the viewer's own feed, in one list. It stays empty until both
 * are loaded, unless `isLate` is true.
 */
export const startPagePosts = createSelector(
  [
    keptPosts,
    globalKeys,
    ({ feed }: RootState) => feed.lists.user?.keys,
    feedFilter,
    own('userPostsVisible'),
    own('feedUnfollowing'),
    hasCard,
    (_: RootState, isLate = false) => isLate,
  ],
  (posts, global, user, programs, showsUsers, unfollowed = [], isShown, isLate) => {
    if (!isLate && !(global && user)) return [];
    // Events also bring posts of artists and hosts whom the viewer doesn't follow, so leave those
    // out. Check only posts of these two types: `unfollowed` has the ids of artists and hosts, and
    // an editor may have the same id as one of them.
    const isFollowed = ({ type, userId }: FeedPost) =>
      !['ARTIST', 'PROFILE'].includes(type) || !unfollowed.some((id) => String(id) === userId);
    const isChosen = (post: FeedPost) => {
      if (post.kind === 'user') return showsUsers;
      const { program = '' } = post;
      return isFollowed(post) && (program === 'news' || programs.includes(program));
    };
    return newestFirst(
      [...(global ?? []), ...(user ?? [])]
        .map((key) => posts[key])
        .filter(isChosen)
        .filter(isShown),
    );
  },
);

/**
 * The posts of an artist or a host, without those of an editor with the same id. `undefined` until
 * they are loaded.
 */
export const senderPosts = createSelector(
  [
    keptPosts,
    ({ feed }: RootState, userId: string) => feed.lists[`sender ${userId}`]?.keys,
    (_: RootState, __: string, type: string) => type,
  ],
  (posts, keys, type) =>
    keys && newestFirst(keys.map((key) => posts[key]).filter((post) => post.type === type)),
);
