import type { Viewer } from '../../contest/viewers';
import { isRecord, readJson, type JsonRecord } from '../../wire/json';
import { records, viewerRecords, type World } from '../../world';
import { seededGlobalPosts, seededUserPosts } from './seed';

export interface Post {
  /** The post as it is sent, but a poll's `results` leave out `answers`: `postFor` adds them. */
  fields: JsonRecord;
  /** Reaction codes, and the answers to a poll, by viewer. */
  reactions: Map<string, number>;
  answers: Map<string, number>;
}

export function keptPost({ likes, ...fields }: JsonRecord): Post {
  const told = isRecord(likes) ? likes : {};
  const [ids, codes] = [told.friendIds, told.reactions]
    .map(readJson)
    .map((list) => (Array.isArray(list) ? list : []));
  const codeOf = Object.assign({}, ...codes);
  const reactions = new Map(ids.map((id) => [String(id), Number(codeOf[id] ?? 1)]));
  return { fields: { numLikes: 0, ...fields }, reactions, answers: new Map() };
}

/** Only a viewer's first reaction to a post counts. */
export function addReaction({ fields, reactions }: Post, userId: string, code: number) {
  if (reactions.has(userId)) return;
  reactions.set(userId, code);
  fields.numLikes = Number(fields.numLikes) + 1;
}

const byId = (posts: JsonRecord[]) =>
  new Map(posts.map((post) => [String(post.id), keptPost(post)]));

export const globalPostsIn = records('globalPosts', (world) =>
  byId(seededGlobalPosts(world.seededAt)),
);
export const userPostsIn = records('userPosts', (world) => byId(seededUserPosts(world.seededAt)));

export const readerOf = viewerRecords('readers', () => ({
  hasFeed: false,
  unfollows: [] as number[],
}));

/**
 * False if the viewer has unfollowed the sender of a post. Only artists and hosts can be
 * unfollowed. Senders of other types may have the same ids, so the type counts too.
 */
export const follows = (viewer: Viewer | null, { type, userId }: JsonRecord) =>
  !viewer ||
  !['ARTIST', 'PROFILE'].includes(String(type)) ||
  !readerOf(viewer).unfollows.includes(Number(userId));

export const isSelfOrFriend = (world: World, viewer: Viewer | null, userId: unknown) =>
  !!viewer && (userId === viewer.userId || world.viewers.areFriends(viewer, String(userId)));

const timeOf = ({ fields: { createdAt } }: Post) =>
  Number(createdAt) || Date.parse(String(createdAt)) || 0;

export const newestFirst = (posts: Map<string, Post>): Post[] =>
  [...posts.values()].reverse().sort((one, other) => timeOf(other) - timeOf(one));

function pollFor(viewer: Viewer | null, { fields: { poll }, answers }: Post) {
  if (!isRecord(poll)) return null;
  const told = readJson(poll.results);
  const counts = isRecord(told) ? { ...told } : {};
  for (const answer of answers.values()) counts[answer] = Number(counts[answer] ?? 0) + 1;
  const answer = answers.get(viewer?.userId ?? '');
  return {
    ...poll,
    results: Object.keys(counts).length ? JSON.stringify(counts) : null,
    userAnswer: answer === undefined ? null : { answer },
  };
}

/**
 * A post as one viewer may see it: all reactions are counted, but only the viewer and their friends
 * are named.
 */
export function postFor(world: World, viewer: Viewer | null, post: Post): JsonRecord {
  const named = [...post.reactions].filter(([userId]) => isSelfOrFriend(world, viewer, userId));
  const likes = {
    userId: viewer?.userId,
    friendIds: JSON.stringify(named.map(([userId]) => userId)),
    reactions: JSON.stringify(named.map(([userId, code]) => ({ [userId]: code }))),
  };
  return {
    ...post.fields,
    likes: named.length ? likes : null,
    poll: pollFor(viewer, post),
  };
}
