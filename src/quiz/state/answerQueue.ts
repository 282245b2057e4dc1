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
  // The service gets a game's answers in the order in which they were given.
  (answer, earlier) => answer.move.id === earlier.move.id,
);

/**
 * An answer that was given stays given: it waits on the device until the service takes or refuses
 * it. Resolves when no answer waits any more.
 */
export const sendAnswer = (move: Move, answer: QuizAnswer) => answers.put({ move, answer });

export const sendWaitingAnswers = answers.sendWaiting;

/** The viewer's answers in a round, as long as the service may not have them. */
export const answersOnTheirWay = (state: RootState, { id, round }: Move): QuizAnswer[] =>
  answers
    .waitingIn(state)
    .filter(({ move }) => move.id === id && move.round === round)
    .map(({ answer }) => answer);
