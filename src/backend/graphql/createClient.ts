import type { QueryClient } from '@tanstack/react-query';

import type { Infer, Shape } from '@/core/shapes';
import { late } from '@/device/late/late';
import { openRealtime } from './openRealtime';
import { sendOperation, type Context, type Variables } from './sendOperation';

// Signing out and the features' calls need this file at the start, but not the cache.
const loadCache = late(() => import('./createAnswers'));

/** The key of a query's answer in the cache. */
export const answerKey = (query: string, variables: Variables = {}) => [query, variables];

function buildClient(token: string, answers: QueryClient) {
  const realtime = openRealtime(token);
  return {
    token,
    /**
     * The cached answers that the screens show. An event that changes a list must change it here.
     */
    answers,
    /** Always asks the service, and caches the answer. */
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
    /** Starts a subscription. Returns a function that ends it. */
    subscribe: realtime.subscribe,
    stop() {
      realtime.close();
      answers.clear();
    },
  };
}

export type GraphqlClient = ReturnType<typeof buildClient>;

let current: GraphqlClient | null = null;

/** The latest client, until `clearClient` is called. */
export const getClient = () => current;

export function clearClient(): void {
  current?.stop();
  current = null;
}

/** The client for an access token. The same token always gets the same one. */
export async function createClient(token: string): Promise<GraphqlClient> {
  const { createAnswers } = loadCache.now() ?? (await loadCache.insist());
  if (current?.token !== token) {
    clearClient();
    current = buildClient(token, createAnswers());
  }
  return current as GraphqlClient;
}
