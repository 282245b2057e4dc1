import * as v from '@/core/shapes';

const id = v.pipe(
  v.text,
  v.check((text) => text !== ''),
);

export const quizCategory = v.object({ i: v.numberOrText, t: v.text, title: v.maybe(v.text) });
export type QuizCategory = v.Infer<typeof quizCategory>;

const roundResult = v.object({
  category: v.maybe(v.object({ title: v.maybe(v.text) })),
  /** By user id: a list with 1 for each right answer, and 0 for each wrong one. */
  answers: v.fallback(v.tableOf(v.array(v.numeric)), {}),
});

const gameFields = {
  id,
  p1: v.text,
  p2: v.maybe(v.text),
  /**
   * -1 for a declined game, 0 for a challenge that the other player hasn't accepted yet, above 0
   * for any other game. Until the challenger has played, a challenge may be above 0 too.
   */
  state: v.numeric,
  finished: v.fallback(v.boolean(), false),
  nextPlayer: v.maybe(v.text),
  round: v.numeric,
  latestActionTime: v.maybe(v.instant),
  winner: v.maybe(v.text),
  /** The points of `p1`, then those of `p2`. A new challenge may have none yet. */
  score: v.fallback(v.json(v.tuple([v.numeric, v.numeric])), [0, 0]),
};
/**
 * The result of a game. Here, `score` has the points by user id, unlike the `score` in
 * `gameFields`. If nobody has begun the game, the service may leave out `score` and `rounds`.
 */
const result = v.object({
  score: v.fallback(v.tableOf(v.numeric), {}),
  rounds: v.fallback(v.tableOf(roundResult), {}),
});

export const quizGame = v.object(gameFields);
export const gameWithResult = v.object({
  ...gameFields,
  result: v.fallback(result, { score: {}, rounds: {} }),
});
export const randomGame = v.object({ ...gameFields, opponent: v.maybe(v.text) });
export type NewGame = v.Infer<typeof randomGame>;
export const storedGame = v.object({ ...gameFields, result: v.optional(result) });
export const gameList = v.listOf(quizGame);
export type QuizGame = v.Infer<typeof storedGame>;

const quizQuestion = v.object({
  i: v.numberOrText,
  q: v.text,
  /** The answers by their ids. `c` is the id of the right one. */
  a: v.record(v.string(), v.text),
  c: v.numeric,
  /**
   * `an` is the id of the viewer's answer: -1 if there is none yet, 0 if the time ran out. `re` is
   * 1 if the answer was right.
   */
  an: v.maybe(v.numeric),
  re: v.maybe(v.numeric),
});
export type QuizQuestion = v.Infer<typeof quizQuestion>;

/**
 * The chosen category. Only its name is used, which is in `t` or in `title`. If it has no name,
 * `quizRound` leaves out `cat`, and the screen takes the name from the list of categories (`c`).
 */
const chosenCategory = v.pipe(
  v.object({ t: v.maybe(v.text), title: v.maybe(v.text) }),
  v.check(({ t, title }) => !!(title ?? t)),
);

/**
 * `c` has the categories to choose from. Once a category is chosen, `sc` has its id, and `q` has
 * the questions.
 */
export const quizRound = v.pipe(
  v.object({
    c: v.maybe(v.array(quizCategory)),
    sc: v.maybe(v.numberOrText),
    cat: v.maybe(chosenCategory),
    q: v.maybe(v.array(quizQuestion)),
  }),
  // A round has questions, or categories of which none is chosen yet. Any other round can't be
  // played.
  v.check(({ c, sc, q }) => !!q?.length || (!!c?.length && !sc)),
);
export type QuizRound = v.Infer<typeof quizRound>;

export interface QuizAnswer {
  i: QuizQuestion['i'];
  /** The id of the chosen answer, or null if there was none. */
  a: number | null;
  c: 0 | 1;
  /** How many milliseconds it took. */
  t: number;
}

/** Tells which round of which game. */
export type Move = Pick<QuizGame, 'id' | 'round'>;
