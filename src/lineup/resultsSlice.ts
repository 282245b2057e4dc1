import { reducerOf } from '@/core/reducerOf';

export interface ResultsState {
  results: unknown[];
  teasers: unknown[];
  /** Version of the stored results file, by season. */
  version: Record<string, number | string>;
}

const initial: ResultsState = { results: [], teasers: [], version: {} };

export const resultsReducer = reducerOf(initial);
