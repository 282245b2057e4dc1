import { useEffect } from 'react';

import { authContext } from '@/backend/graphql/authContext';
import { answerKey, type GraphqlClient } from '@/backend/graphql/createClient';
import { useGraphqlClient } from '@/backend/graphql/RealTimeProvider';
import { currentUser } from '@/backend/user/currentUser';
import type { Shape } from '@/core/shapes';
import { createTries } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';
import { sameJson } from '@/core/values/compare';

/** Data that is fetched once and then kept up to date by events. */
export interface LiveSource<Answer, Event> {
  query: string;
  answer: Shape<Answer>;
  subscription: string;
  event: Shape<Event>;
  /** Returns whether to listen for events. Somebody who has no record yet may get the first one. */
  onAnswer: (answer: Answer) => boolean;
  onEvent: (event: Event, client: GraphqlClient) => void;
  /** Gets the new answer after a gap, and the one before it. */
  onReturn: (answer: Answer, before: Answer | undefined) => void;
}

/** Keeps a source up to date for the signed-in user. */
export function useLiveData<Answer, Event>(source: LiveSource<Answer, Event>): void {
  const client = useGraphqlClient();
  useEffect(() => {
    const user = currentUser(globalStore.getState());
    if (!user) return;
    const variables = { userId: user.userId };
    const context = authContext(user);
    let isGone = false;
    let unsubscribe: (() => void) | undefined;
    let heard = 0;
    const tries = createTries();

    /** Asks until there is an answer. `isLate` is true if the first try failed. */
    function ask(take: (answer: Answer, isLate: boolean) => void, isLate = false) {
      tries.cancel();
      const heardBefore = heard;
      client.query(source.query, variables, context, source.answer).then(
        (answer) => {
          tries.succeeded();
          if (isGone) return;
          // An event that came meanwhile may be newer than this answer, so ask again.
          if (heard === heardBefore) take(answer, isLate);
          else ask(take, isLate);
        },
        () => isGone || tries.again(() => ask(take, true)),
      );
    }

    function next(event: Event) {
      heard += 1;
      source.onEvent(event, client);
    }
    /** Events between the first answer and the beginning of the subscription are missed too. */
    let isFirstGap = true;
    function back() {
      const before = client.answers.getQueryData<Answer>(answerKey(source.query, variables));
      const needsNews = isFirstGap;
      isFirstGap = false;
      ask((answer) => {
        if (!needsNews || !sameJson(answer, before)) source.onReturn(answer, before);
      });
    }

    ask((answer, isLate) => {
      if (!source.onAnswer(answer)) return;
      // Until now nobody has listened.
      if (isLate) source.onReturn(answer, undefined);
      const listener = { next, back, hasGap: true };
      unsubscribe = client.subscribe(source.subscription, variables, listener, source.event);
    });
    return () => {
      isGone = true;
      tries.cancel();
      unsubscribe?.();
    };
  }, [client, source]);
}
