import { QueryClient } from '@tanstack/react-query';

/** The cache of a client. An answer stays until an event changes it or somebody asks again. */
export const createAnswers = () =>
  new QueryClient({
    defaultOptions: {
      queries: { staleTime: Infinity, gcTime: Infinity, retry: false, networkMode: 'always' },
    },
  });
