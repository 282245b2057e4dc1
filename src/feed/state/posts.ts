import * as v from '@/core/shapes';
import { fromJson } from '@/core/values/fromJson';

const someText = v.pipe(
  v.text,
  v.check((text) => text !== ''),
);

export const poll = v.object({
  pollId: someText,
  question: someText,
  /** `answers` has the texts and `results` the counts, both by the number of the answer. */
  answers: v.json(v.tableOf(v.text)),
  results: v.maybe(v.json(v.tableOf(v.numeric))),
  /** In seconds since the epoch. */
  endTime: v.maybe(v.numeric),
  showResults: v.maybe(v.boolean()),
  userAnswer: v.maybe(v.object({ answer: v.numeric })),
});
export type Poll = v.Infer<typeof poll>;

/** Reads a list of ids, which may come as a text without quotes: "[vera, otto]". */
function idsIn(given: unknown): string[] {
  const list = fromJson(given);
  const ids = typeof list === 'string' ? list.replace(/[[\]]/g, '').split(/,\s*/) : list;
  return [...new Set(v.tryRead(v.listOf(someText), ids))];
}

/** The reaction that a short tap gives. */
export const PLAIN_LIKE = 1;
export const REACTION_CODES = [1, 2, 3, 4, 5, 6, 7, 8];

export interface Reaction {
  userId: string;
  code: number;
}

const likes = v.pipe(
  v.object({
    friendIds: v.optional(v.unknown()),
    reactions: v.maybe(v.json(v.listOf(v.tableOf(v.numeric)))),
  }),
  v.transform(({ friendIds, reactions = [] }): Reaction[] => {
    const codes = new Map(reactions.flatMap((one) => Object.entries(one)));
    const known = (code = PLAIN_LIKE) => (REACTION_CODES.includes(code) ? code : PLAIN_LIKE);
    return idsIn(friendIds).map((userId) => ({ userId, code: known(codes.get(userId)) }));
  }),
);

const fields = v.object({
  id: v.text,
  /** The id of a viewer, an artist or a host, depending on the type. */
  userId: someText,
  type: v.string(),
  createdAt: v.instant,
  content: someText,
  comp: v.maybe(v.numeric),
  program: v.maybe(v.string()),
  senderHeader: v.maybe(
    v.json(v.object({ a: v.maybe(v.text), s: v.maybe(v.text), icon: v.maybe(v.string()) })),
  ),
  /** Only the reactions of the viewer and of friends; `numLikes` counts all. */
  likes: v.maybe(likes),
  numLikes: v.maybe(v.numeric),
  poll: v.maybe(poll),
});

/**
 * A post of the contest and a viewer's post may have the same id, so a post's key also has its
 * kind.
 */
type Kind = 'global' | 'user';

export type FeedPost = v.Infer<typeof fields> & { kind: Kind; key: string };

export const postKey = (kind: Kind, id: string) => `${kind}:${id}`;

const postOf = (kind: Kind) =>
  v.pipe(
    fields,
    v.transform((post): FeedPost => ({ ...post, kind, key: postKey(kind, post.id) })),
  );

export const globalPost = postOf('global');

export const userFeedPost = v.pipe(
  v.object({ userPost: postOf('user') }),
  v.transform(({ userPost }) => userPost),
);

const itemsOf = <Of extends v.Shape>(item: Of) =>
  v.nullish(v.object({ items: v.nullish(v.listOf(item)) }));

export const userFeed = v.object({
  FEEDgetUserFeed: v.nullish(v.object({ posts: itemsOf(userFeedPost) })),
});
export const globalFeed = v.object({ FEEDlistGlobalPosts: itemsOf(globalPost) });
export const senderFeed = v.object({ FEEDlistAllArtistPosts: itemsOf(globalPost) });
