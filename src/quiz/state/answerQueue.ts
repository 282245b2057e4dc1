import { createOutbox } from '@/backend/unfinished/createOutbox';
import type { RootState } from '@/core/store/RootState';
import { meaningOf } from '@/core/values/failures';
import { quizApi } from './quizApi';
import type { Move, QuizAnswer } from './records';

interface GivenAnswer {
  move: Move;
  answer: QuizAnswer;
}

const answers = createOutbox<GivenAnswer>(
  'quizAnswers',
  ({ move, answer }) =>
    async () => {
      try {
        await quizApi.postTransient(['ans', move.id, move.round], answer);
      } catch (failure) {
        if (meaningOf(failure) !== 'no') throw failure;
      }
    },
  // An answer waits for the earlier ones of its game, so that the service gets them in their order.
  (answer, earlier) => answer.move.id === earlier.move.id,
);

/**
 * Sends an answer. The viewer can't answer the same question again, so the answer stays on the
 * device until the service takes or refuses it. Resolves when no answer waits any more.
 */
export const sendAnswer = (move: Move, answer: QuizAnswer) => answers.put({ move, answer });

export const sendWaitingAnswers = answers.sendWaiting;

/** The answers that the viewer has given in a round, but that the service may not have yet. */
export const answersOnTheirWay = (state: RootState, { id, round }: Move): QuizAnswer[] =>
  answers
    .waitingIn(state)
    .filter(({ move }) => move.id === id && move.round === round)
    .map(({ answer }) => answer);
