import { useCallback, useEffect, useRef, useState } from 'react';

import { sendOperation } from '@/backend/graphql/sendOperation';
import { useSubscription } from '@/backend/graphql/useSubscription';
import { askOutsideRush } from '@/core/contest/askOutsideRush';
import { sameJson } from '@/core/values/compare';
import { createTurns } from '@/core/values/lateAnswers';
import {
  GET_STREAM,
  ON_CREATE_STREAM,
  streamAnswer,
  streamEvent,
  type StreamItem,
} from './schedule';

const NOTHING: StreamItem[] = [];

/** The last schedule that was read, so that the start page has a programme as soon as it opens. */
let lastTold: StreamItem[] | null = null;

/**
 * The schedule of the live TV, kept up to date. null until there is one. If the service sends one
 * that can't be read, the schedule becomes empty. With `keepsLast`, the old one stays, so that the
 * channel plays on.
 */
export function useSchedule({ keepsLast = false } = {}): {
  schedule: StreamItem[] | null;
  askAgain: () => void;
} {
  const [schedule, setSchedule] = useState(keepsLast ? null : lastTold);
  const [turns] = useState(createTurns);
  const isAsking = useRef(false);

  const take = useCallback(
    (readable?: StreamItem[]) => {
      if (!readable && keepsLast) return;
      const told = readable ?? NOTHING;
      lastTold = told;
      setSchedule((held) => (sameJson(held, told) ? held : told));
    },
    [keepsLast],
  );

  const askAgain = useCallback(() => {
    if (isAsking.current) return;
    isAsking.current = true;
    const turn = turns.draw();
    sendOperation(GET_STREAM, {}, {}, streamAnswer)
      .then((answer) => {
        // If an event has brought a schedule meanwhile, that one is newer than this answer.
        if (turn.isLatest()) take(answer.DAVEVIRUgetStreamSchedule?.schedule);
      })
      .catch(() => {})
      .finally(() => (isAsking.current = false));
  }, [take, turns]);

  useEffect(() => askOutsideRush(askAgain, keepsLast || lastTold === null), [askAgain, keepsLast]);
  useSubscription(
    ON_CREATE_STREAM,
    {},
    {
      next({ onCreateStream }) {
        if (!onCreateStream) return;
        turns.outdate();
        take(onCreateStream.schedule);
      },
      back: askAgain,
    },
    streamEvent,
  );
  return { schedule, askAgain };
}
