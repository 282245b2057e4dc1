import { useEffect } from 'react';

import { authContext } from '@/backend/graphql/authContext';
import type { GraphqlClient } from '@/backend/graphql/createClient';
import { useGraphqlClient } from '@/backend/graphql/RealTimeProvider';
import { currentUser } from '@/backend/user/currentUser';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';

/** Something that the service answers once, and then tells of by itself. */
export interface LiveSource<Answer, Event> {
  query: string;
  subscription: string;
  /** Tells whether the answer gives a reason to listen. */
  onAnswer: (answer: Answer) => boolean;
  onEvent: (event: Event, client: GraphqlClient) => void;
  /** Gives the milliseconds until it listens again; without it a failure is the end. */
  waitAfterFailure?: () => number;
}

/** Follows a source for the signed-in user. */
export function useLiveData<Answer, Event>(source: LiveSource<Answer, Event>): void {
  const client = useGraphqlClient();
  useEffect(() => {
    const user = currentUser(globalStore.getState());
    if (!user) return;
    const variables = { userId: user.userId };
    let isGone = false;
    let unsubscribe: (() => void) | undefined;
    let retry: ReturnType<typeof setTimeout> | undefined;

    function listen() {
      unsubscribe = client.subscribe(
        source.subscription,
        variables,
        {
          next: (event) => source.onEvent(event, client),
          error: () => {
            if (source.waitAfterFailure && !isGone) {
              retry = setTimeout(listen, source.waitAfterFailure());
            }
          },
        },
        v.unread<Event>(),
      );
    }

    client.query(source.query, variables, authContext(user), v.unread<Answer>()).then(
      (answer) => {
        if (!isGone && source.onAnswer(answer)) listen();
      },
      () => undefined,
    );
    return () => {
      isGone = true;
      clearTimeout(retry);
      unsubscribe?.();
    };
  }, [client, source]);
}
