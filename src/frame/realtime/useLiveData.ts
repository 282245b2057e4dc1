import { useEffect } from 'react';

import { authContext } from '@/backend/graphql/authContext';
import { answerKey, type GraphqlClient } from '@/backend/graphql/createClient';
import { useGraphqlClient } from '@/backend/graphql/RealTimeProvider';
import { Tries } from '@/backend/graphql/Tries';
import { currentUser } from '@/backend/user/currentUser';
import type { Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';

/** Something that the service answers once, and then tells of by itself. */
export interface LiveSource<Answer, Event> {
  query: string;
  answer: Shape<Answer>;
  subscription: string;
  event: Shape<Event>;
  /** Tells whether the answer gives a reason to listen. */
  onAnswer: (answer: Answer) => boolean;
  onEvent: (event: Event, client: GraphqlClient) => void;
  /** Gets the answer anew after a gap, and the one that was kept until then. */
  onReturn: (answer: Answer, before: Answer | undefined) => void;
}

/** Follows a source for the signed-in user. */
export function useLiveData<Answer, Event>(source: LiveSource<Answer, Event>): void {
  const client = useGraphqlClient();
  useEffect(() => {
    const user = currentUser(globalStore.getState());
    if (!user) return;
    const variables = { userId: user.userId };
    const context = authContext(user);
    let isGone = false;
    let unsubscribe: (() => void) | undefined;
    const tries = new Tries();

    /** Asks until it is answered; `isLate` tells that the first try wasn't. */
    function ask(take: (answer: Answer, isLate: boolean) => void, isLate = false) {
      tries.cancel();
      client.query(source.query, variables, context, source.answer).then(
        (answer) => {
          tries.succeeded();
          if (!isGone) take(answer, isLate);
        },
        () => isGone || tries.again(() => ask(take, true)),
      );
    }

    const next = (event: Event) => source.onEvent(event, client);
    function back() {
      const before = client.answers.getQueryData<Answer>(answerKey(source.query, variables));
      ask((answer) => source.onReturn(answer, before));
    }

    ask((answer, isLate) => {
      if (!source.onAnswer(answer)) return;
      // Nobody has listened meanwhile.
      if (isLate) source.onReturn(answer, undefined);
      unsubscribe = client.subscribe(source.subscription, variables, { next, back }, source.event);
    });
    return () => {
      isGone = true;
      tries.cancel();
      unsubscribe?.();
    };
  }, [client, source]);
}
