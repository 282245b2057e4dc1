/*
 * Keeps one GraphQL client at a time in module state, so that all who ask with the same token
 * share its realtime connection.
 */
import { openRealtime } from './openRealtime';
import { sendOperation } from './sendOperation';

function buildClient(token: string) {
  const realtime = openRealtime(token);
  return {
    token,
    query: sendOperation,
    mutate: sendOperation,
    /** Starts a subscription. Returns a function that ends it. */
    subscribe: realtime.subscribe,
    stop: realtime.close,
  };
}

export type GraphqlClient = ReturnType<typeof buildClient>;

let current: GraphqlClient | null = null;

export const getClient = () => current;

export function clearClient(): void {
  current?.stop();
  current = null;
}

export function createClient(token: string): GraphqlClient {
  if (current?.token === token) return current;
  // Stops the old client first; once `current` is overwritten, nothing here could close its
  // connection.
  clearClient();
  current = buildClient(token);
  return current;
}
