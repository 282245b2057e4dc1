import { reducerOf } from '@/core/store/reducerOf';

export interface QuizState {
  games: Record<string, unknown>;
  activeGame: Record<string, unknown>;
  categories: unknown[];
  newResults: Record<string, unknown>;
}

const initial: QuizState = { games: {}, activeGame: {}, categories: [], newResults: {} };

export const quizReducer = reducerOf(initial);

declare module '@/core/store/RootState' {
  interface RootState {
    quiz: QuizState;
  }
}
