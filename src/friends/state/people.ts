import * as v from '@/core/shapes';

const words = v.maybe(v.string());

/**
 * What the profile service tells about somebody. In a list of friends, `state` says whether the
 * friendship is accepted or only requested.
 */
const person = v.object({
  userId: v.pipe(
    v.text,
    v.check((id) => id !== ''),
  ),
  username: v.maybe(v.text),
  firstName: words,
  lastName: words,
  state: words,
  jury: v.maybe(v.numeric),
  profile: v.maybe(v.object({ imageUrl: words, color: words })),
});
export type Profile = v.Infer<typeof person>;

/** A list in which no entry can be read is a failure, not an empty list. */
export const people = v.pipe(
  v.array(v.unknown()),
  v.check((list) => !list.length || list.some((one) => v.is(person, one))),
  v.transform((list) => v.read(v.listOf(person), list)),
);

const isOn = (flag: unknown): 0 | 1 => (['1', 'true'].includes(String(flag)) ? 1 : 0);
const shown = v.optional(v.pipe(v.unknown(), v.transform(isOn)));

/** What the contest knows about somebody. */
export const details = v.object({
  userId: v.text,
  profileStyle: v.maybe(v.json(v.array(v.numeric))),
  favoriteSong: words,
  jury: v.maybe(v.numeric),
  voteVisible: shown,
  predictionVisible: shown,
  collecting: words,
  rank: v.maybe(v.json(v.object({ rank: v.maybe(v.numeric), score: v.maybe(v.numeric) }))),
});

/** Adds the contest's details to a profile, with default values for most that are missing. */
export const completed = (profile: Profile, row?: v.Infer<typeof details>) => ({
  ...profile,
  ...(row && { profileStyle: row.profileStyle }),
  favoriteSong: row?.favoriteSong ?? '',
  jury: row?.jury ?? 0,
  voteVisible: row?.voteVisible ?? 1,
  predictionVisible: row?.predictionVisible ?? 1,
  collecting: row?.collecting ?? '',
  rank: row?.rank ?? { rank: 1, score: 0 },
});
export type FriendEntry = ReturnType<typeof completed>;
