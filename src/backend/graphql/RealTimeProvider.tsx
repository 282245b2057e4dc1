import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { liveToken } from '../user/currentUser';
import { clearClient, createClient, getClient, type GraphqlClient } from './createClient';

// When the token changes, the next client starts this many milliseconds later, and closes the old
// one. Until then, the views below the provider can end their subscriptions on the old client.
const REBUILD_WAIT = 10;

const ClientContext = createContext<GraphqlClient | null>(null);

/** The client of the signed-in user. Use it below the provider. */
export function useGraphqlClient(): GraphqlClient {
  const client = useContext(ClientContext);
  if (!client) throw new Error('There is no GraphQL client above this.');
  return client;
}

/**
 * Gives its children the GraphQL client of the signed-in user. While nobody is signed in, and
 * during lockdown, the children aren't drawn. With each new token, they are mounted anew.
 */
export function RealTimeProvider({ children }: { children: ReactNode }) {
  const token = useAppSelector(liveToken);
  const [client, setClient] = useState(getClient);

  useEffect(() => {
    if (!token) return clearClient();
    const timer = setTimeout(() => setClient(createClient(token)), REBUILD_WAIT);
    return () => {
      clearTimeout(timer);
      setClient(null);
    };
  }, [token]);

  if (!client || client.token !== token) return null;
  return <ClientContext value={client}>{children}</ClientContext>;
}
