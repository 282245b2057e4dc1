import { currentUser } from '@/backend/user/currentUser';
import type { Thunk } from '@/core/store/actions';
import { wait } from '@/core/values/wait';
import { isRefusal, quizApi } from './quizApi';
import type { Move, QuizAnswer } from './records';

const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;

interface Queue {
  waiting: { move: Move; answer: QuizAnswer }[];
  /** Resolves when all answers are sent. */
  emptied: Promise<void>;
}

/** By viewer. They stay when the round's screen closes, but not when the app ends. */
const queues = new Map<string, Queue>();

async function deliver({ id, round }: Move, answer: QuizAnswer, isSignedIn: () => boolean) {
  for (let pause = FIRST_PAUSE; isSignedIn(); pause = Math.min(2 * pause, LONGEST_PAUSE)) {
    try {
      await quizApi.postTransient(['ans', id, round], answer);
      return;
    } catch (failure) {
      if (isRefusal(failure)) return;
    }
    await wait(pause);
  }
}

/** Sends answers one after the other, until each is accepted or refused, or the viewer has left. */
export const sendAnswer =
  (move: Move, answer: QuizAnswer): Thunk<void> =>
  (_dispatch, getState) => {
    const userId = currentUser(getState())?.userId;
    if (!userId) return;
    const queue = queues.get(userId) ?? { waiting: [], emptied: Promise.resolve() };
    queues.set(userId, queue);
    queue.waiting.push({ move, answer });
    queue.emptied = queue.emptied.then(async () => {
      await deliver(move, answer, () => currentUser(getState())?.userId === userId);
      queue.waiting.shift();
      if (!queue.waiting.length) queues.delete(userId);
    });
  };

/** `undefined` if none of the viewer's answers is being sent. */
export const answersSent = (userId: string): Promise<void> | undefined =>
  queues.get(userId)?.emptied;

/** The viewer's answers in a round that the service may not have yet. */
export const answersOnTheirWay = (userId: string, { id, round }: Move): QuizAnswer[] =>
  (queues.get(userId)?.waiting ?? [])
    .filter(({ move }) => move.id === id && move.round === round)
    .map(({ answer }) => answer);
