import { QueryClient } from '@tanstack/react-query';

/** The cache of one client. An answer holds until an event changes it or somebody asks again. */
export const createAnswers = () =>
  new QueryClient({
    defaultOptions: {
      queries: { staleTime: Infinity, gcTime: Infinity, retry: false, networkMode: 'always' },
    },
  });
