import * as v from '@/core/shapes';

const id = v.pipe(
  v.text,
  v.check((text) => text !== ''),
);

export const quizCategory = v.object({ i: v.numberOrText, t: v.text, title: v.maybe(v.text) });
export type QuizCategory = v.Infer<typeof quizCategory>;

const roundResult = v.object({
  category: v.maybe(v.object({ title: v.maybe(v.text) })),
  /** By user id: 1 for a right answer, 0 for a wrong one. */
  answers: v.tableOf(v.array(v.numeric)),
});

const gameFields = {
  id,
  p1: v.text,
  p2: v.maybe(v.text),
  /** -1 declined, 0 a challenge that waits, above 0 under way. */
  state: v.numeric,
  finished: v.boolean(),
  nextPlayer: v.maybe(v.text),
  round: v.numeric,
  latestActionTime: v.maybe(v.numberOrText),
  winner: v.maybe(v.text),
  /** By slot: the points of `p1`, then those of `p2`. */
  score: v.json(v.tuple([v.numeric, v.numeric])),
};
/** Here the score goes by user id. */
const result = v.object({ score: v.tableOf(v.numeric), rounds: v.tableOf(roundResult) });

export const quizGame = v.object(gameFields);
export const gameWithResult = v.object({ ...gameFields, result });
export const randomGame = v.object({ ...gameFields, opponent: v.maybe(v.text) });
export const storedGame = v.object({ ...gameFields, result: v.optional(result) });
export const gameList = v.array(quizGame);
export type QuizGame = v.Infer<typeof storedGame>;

const quizQuestion = v.object({
  i: v.numberOrText,
  q: v.text,
  /** The answers by their ids, of which `c` is the right one. */
  a: v.record(v.string(), v.text),
  c: v.numeric,
  /** The answer that was given, and whether it was right. -1 is none yet; 0 is a time that ran out. */
  an: v.maybe(v.numeric),
  re: v.maybe(v.numeric),
});
export type QuizQuestion = v.Infer<typeof quizQuestion>;

/** The offered categories `c` until one is chosen; then its id `sc`, itself, and the questions. */
export const quizRound = v.pipe(
  v.object({
    c: v.maybe(v.array(quizCategory)),
    sc: v.maybe(v.numberOrText),
    cat: v.maybe(quizCategory),
    q: v.maybe(v.array(quizQuestion)),
  }),
  // A round that is neither could not be played, nor left.
  v.check(({ c, sc, q }) => !!q?.length || (!!c?.length && !sc)),
);
export type QuizRound = v.Infer<typeof quizRound>;

export interface QuizAnswer {
  i: QuizQuestion['i'];
  /** null when none was given. */
  a: number | null;
  c: 0 | 1;
  /** The milliseconds that it took. */
  t: number;
}

/** The round of a game that answers belong to. */
export type Move = Pick<QuizGame, 'id' | 'round'>;
