import type { QueryClient } from '@tanstack/react-query';

import type { Infer, Shape } from '@/core/shapes';
import { late } from '@/device/late/late';
import { openRealtime } from './openRealtime';
import { sendOperation, type Context, type Variables } from './sendOperation';

// Signing out and the features' calls are there from the start; the cache needn't be.
const loadCache = late(() => import('./createAnswers'));

/** Under which the answer to a query is kept. */
export const answerKey = (query: string, variables: Variables = {}) => [query, variables];

function buildClient(token: string, answers: QueryClient) {
  const realtime = openRealtime(token);
  return {
    token,
    /** What the screens show; an event that changes a list changes the kept answer here. */
    answers,
    /** Asks the service, whatever is kept, and keeps the new answer. */
    async query<Of extends Shape = Shape>(
      query: string,
      variables?: Variables,
      context?: Context,
      shape?: Of,
    ): Promise<Infer<Of>> {
      const data = await sendOperation(query, variables, context, shape);
      answers.setQueryData(answerKey(query, variables), data);
      return data;
    },
    mutate: sendOperation,
    /** Begins to listen, and gives what ends it. */
    subscribe: realtime.subscribe,
    stop() {
      realtime.close();
      answers.clear();
    },
  };
}

export type GraphqlClient = ReturnType<typeof buildClient>;

let current: GraphqlClient | null = null;

/** The client that was built last, until it is cleared. */
export const getClient = () => current;

export function clearClient(): void {
  current?.stop();
  current = null;
}

/** The client of an access token: the same one as long as the token is. */
export async function createClient(token: string): Promise<GraphqlClient> {
  const { createAnswers } = loadCache.now() ?? (await loadCache.insist());
  if (current?.token !== token) {
    clearClient();
    current = buildClient(token, createAnswers());
  }
  return current as GraphqlClient;
}
