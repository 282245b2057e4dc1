/*
 * Loads the round that a game has reached and sends the choice of its category. Neither call
 * stores the round: the caller holds it.
 */
import { forViewer } from '@/backend/user/forViewer';
import { answersOnTheirWay } from './answerQueue';
import { getGame } from './quizActions';
import { quizApi } from './quizApi';
import { quizRound, type Move, type QuizCategory, type QuizRound } from './records';
import { gameOf } from './selectors';

/** Answers that are still being sent count as given. */
export const getRound = (gameId: string) =>
  forViewer(async (dispatch, getState) => {
    const game = gameOf(getState(), gameId) ?? (await dispatch(getGame(gameId)));
    if (!game) return undefined;
    const move: Move = { id: game.id, round: game.round };
    // Read these before the request: an answer delivered while it runs leaves the queue, and the
    // reply may still show its question as open.
    const given = answersOnTheirWay(getState(), move);
    const round = await quizApi.getTransient(['cat', move.id, move.round], quizRound);
    const q = round.q?.map((question) => {
      const answer = given.find(({ i }) => i === question.i);
      // A question given up has `a` null and gets 0, which differs from the -1 of an open one.
      return answer ? { ...question, an: answer.a ?? 0, re: answer.c } : question;
    });
    return { move, round: { ...round, q } as QuizRound };
  });

export const chooseCategory = ({ id, round }: Move, { i }: QuizCategory) =>
  forViewer(() => quizApi.postTransient(['cat', id, round], { c: i }, quizRound));
