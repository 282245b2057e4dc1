import { useEffect } from 'react';

import { authContext } from '@/backend/graphql/authContext';
import { useGraphqlClient } from '@/backend/graphql/RealTimeProvider';
import { currentUser } from '@/backend/user/currentUser';
import type { Shape } from '@/core/shapes';
import { createTries } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';

/** Data that is fetched once and then kept up to date by events. */
export interface LiveSource<Answer, Event> {
  query: string;
  answer: Shape<Answer>;
  subscription: string;
  event: Shape<Event>;
  /**
   * `before` is what was known until now, from an answer or an event. It is undefined if nothing
   * was known of this viewer.
   */
  onAnswer: (answer: Answer, before: Answer | undefined) => void;
  /**
   * Handles an event. Returns what the query would answer now, or `undefined` if the event doesn't
   * tell that.
   */
  onEvent: (event: Event) => Answer | undefined;
}

/**
 * What is known of each source, by its query. `onAnswer` gets it as `before`. A component can't
 * keep it, because each new token mounts the component anew.
 */
const known = new Map<string, { userId: string; answer: unknown }>();

/**
 * The app asks for the data when the subscription has begun. If it hasn't begun after this many
 * milliseconds, the app asks anyway.
 */
const LONGEST_SILENCE = 5000;

/** Keeps a source up to date for the signed-in user. */
export function useLiveData<Answer, Event>(source: LiveSource<Answer, Event>, isWanted = true) {
  const client = useGraphqlClient();
  useEffect(() => {
    const user = currentUser(globalStore.getState());
    if (!user || !isWanted) return;
    const { userId } = user;
    const { query } = source;
    const context = authContext(user);
    const tries = createTries();
    let latest = 0;
    let heard = 0;

    function before() {
      const last = known.get(query);
      return last?.userId === userId ? (last.answer as Answer) : undefined;
    }

    function ask() {
      clearTimeout(timer);
      tries.cancel();
      const turn = ++latest;
      const heardBefore = heard;
      client.query(query, { userId }, context, source.answer).then(
        (answer) => {
          tries.succeeded();
          if (turn !== latest) return;
          // An event that came meanwhile may be newer than this answer.
          if (heard !== heardBefore) return ask();
          const last = before();
          known.set(query, { userId, answer });
          source.onAnswer(answer, last);
        },
        () => turn === latest && tries.again(ask),
      );
    }

    function next(event: Event) {
      heard += 1;
      const answer = source.onEvent(event);
      if (answer !== undefined) known.set(query, { userId, answer });
    }

    const timer = setTimeout(ask, LONGEST_SILENCE);
    // `hasGap` makes the client call `back`, and so `ask`, as soon as the subscription has begun.
    // If the app asked earlier, it could miss a change between the answer and that moment.
    const listener = { next, back: ask, hasGap: true };
    const unsubscribe = client.subscribe(source.subscription, { userId }, listener, source.event);
    return () => {
      latest = -1;
      clearTimeout(timer);
      tries.cancel();
      unsubscribe();
    };
  }, [client, source, isWanted]);
}
