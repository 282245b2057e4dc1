import { userLoggedIn, userLoggedOut } from '@/backend/user/userEvents';
import { action, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { sameJson } from '@/core/values/compare';
import type { FeedPost } from './posts';

/** The viewer's feed, the global feed under a filter, and the posts of one sender. */
export type ListName = 'user' | `global ${string}` | `sender ${string}`;

let lastNumber = 0;
/**
 * A number that rises at each call, and so tells which of two things came first. A time wouldn't
 * do, because the phone's clock may be changed.
 */
export const sequenceNumber = () => ++lastNumber;

export interface FeedState {
  /** The viewer whose lists these are. */
  viewerId: string | null;
  /** By key. Each post is stored once, even if several lists have it. */
  posts: Record<string, FeedPost>;
  lists: Partial<Record<ListName, { keys: string[]; askedAt: number }>>;
  /**
   * The last event about each post, by the post's key. `isGone` is true if the event has removed
   * the post. `at` is the event's `sequenceNumber`. A list that was requested before the event may
   * not have the change yet, so the event counts more.
   */
  heard: Record<string, { at: number; isGone: boolean }>;
  /**
   * The viewer's own reactions and answers, by post and by poll. They are shown until the posts
   * from the service have them.
   */
  reactions: Record<string, { code: number; failedAt?: number }>;
  answers: Record<string, number>;
}

const initial: FeedState = {
  viewerId: null,
  posts: {},
  lists: {},
  heard: {},
  reactions: {},
  answers: {},
};

export const listArrived = action<{
  viewerId: string;
  name: ListName;
  posts: FeedPost[];
  askedAt: number;
}>('feedListArrived');
export const postAnnounced = action('feedPostAnnounced', (post: FeedPost) => ({
  post,
  at: sequenceNumber(),
}));
export const postDeleted = action('feedPostDeleted', (key: string) => ({
  key,
  at: sequenceNumber(),
}));
/**
 * If a list has grown too long, forgets the oldest posts of all lists. Call it while the viewer
 * sees the newest post, and so none of the old ones.
 */
export const oldestLetGo = action('feedOldestLetGo');
export const reacted = action<{ key: string; code: number }>('feedReacted');
export const reactionFailed = action('feedReactionFailed', (key: string) => ({
  key,
  at: sequenceNumber(),
}));
export const pollAnswered = action<{ pollId: string; answer: number }>('feedPollAnswered');
export const pollAnswerRefused = action<string>('feedPollAnswerRefused');

/**
 * Updates a stored post. Fields that the new version lacks stay as they were: a list of one
 * sender's posts comes without polls. If nothing changes, this returns the stored post itself, so
 * that it isn't redrawn.
 */
function renewed(kept: FeedPost | undefined, arrived: FeedPost): FeedPost {
  if (!kept) return arrived;
  const post = { ...kept, ...arrived };
  return sameJson(kept, post) ? kept : post;
}

function belongsIn(name: string, post?: FeedPost): boolean {
  if (!post) return false;
  if (post.kind === 'user') return name === 'user';
  return name.startsWith('global ') || name === `sender ${post.userId}`;
}

/** The feed may stay open for a whole evening, so a list mustn't grow without end. */
const MOST_POSTS = 300;

function withoutOldest(state: FeedState): FeedState {
  const isLong = Object.values(state.lists).some((list) => list && list.keys.length > MOST_POSTS);
  if (!isLong) return state;
  const lists = changeLists(state, (keys) => keys.slice(0, MOST_POSTS / 2));
  const listed = new Set(Object.values(lists).flatMap((list) => list?.keys ?? []));
  const posts = Object.entries(state.posts).filter(([key]) => listed.has(key));
  // Also keep the entries of deleted posts (`isGone`). A list that was requested before the
  // deletion may still bring such a post. Without its entry, the post would show again.
  const heard = Object.entries(state.heard).filter(
    ([key, { isGone }]) => isGone || listed.has(key),
  );
  return {
    ...state,
    lists,
    posts: Object.fromEntries(posts),
    heard: Object.fromEntries(heard),
  };
}

function changeLists({ lists }: FeedState, change: (keys: string[], name: string) => string[]) {
  return Object.fromEntries(
    Object.entries(lists).map(([name, list]) => [
      name,
      list && { ...list, keys: change(list.keys, name) },
    ]),
  );
}

export const feedReducer = reducerOf(initial)
  .on(listArrived, (state, { viewerId, name, posts: arrived, askedAt }) => {
    if ((state.lists[name]?.askedAt ?? 0) > askedAt) return state;
    const posts = { ...state.posts };
    const reactions = { ...state.reactions };
    for (const post of arrived) {
      posts[post.key] = renewed(posts[post.key], post);
      if ((reactions[post.key]?.failedAt ?? Infinity) < askedAt) delete reactions[post.key];
    }
    const since = Object.keys(state.heard).filter((key) => state.heard[key].at > askedAt);
    const keys = new Set([
      ...since.filter((key) => belongsIn(name, posts[key])),
      ...arrived.map(({ key }) => key),
    ]);
    since.filter((key) => state.heard[key].isGone).forEach((key) => keys.delete(key));
    return {
      ...state,
      viewerId,
      posts,
      reactions,
      lists: { ...state.lists, [name]: { keys: [...keys], askedAt } },
    };
  })
  .on(postAnnounced, (state, { post, at }) => {
    const { key } = post;
    // A post that is known stays as it is: it may have reactions that the event lacks.
    const isKnown = key in state.posts && !state.heard[key]?.isGone;
    return {
      ...state,
      posts: isKnown ? state.posts : { ...state.posts, [key]: post },
      heard: { ...state.heard, [key]: { at, isGone: false } },
      lists: changeLists(state, (keys, name) =>
        belongsIn(name, post) && !keys.includes(key) ? [key, ...keys] : keys,
      ),
    };
  })
  .on(oldestLetGo, withoutOldest)
  .on(postDeleted, (state, { key, at }) => ({
    ...state,
    heard: { ...state.heard, [key]: { at, isGone: true } },
    lists: changeLists(state, (keys) => keys.filter((one) => one !== key)),
  }))
  .on(reacted, (state, { key, code }) => ({
    ...state,
    reactions: { ...state.reactions, [key]: { code } },
  }))
  .on(reactionFailed, (state, { key, at }) => ({
    ...state,
    reactions: { ...state.reactions, [key]: { ...state.reactions[key], failedAt: at } },
  }))
  .on(pollAnswered, (state, { pollId, answer }) => ({
    ...state,
    answers: { ...state.answers, [pollId]: answer },
  }))
  .on(pollAnswerRefused, (state, pollId) => {
    const answers = { ...state.answers };
    delete answers[pollId];
    return { ...state, answers };
  })
  .on(userLoggedIn, (state, { userId }) => (userId === state.viewerId ? state : initial))
  .on(userLoggedOut, () => initial)
  .on(resetAll, () => initial);

declare module '@/core/store/RootState' {
  interface RootState {
    feed: FeedState;
  }
}
