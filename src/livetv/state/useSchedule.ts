import { useCallback, useEffect, useRef, useState } from 'react';

import { sendOperation } from '@/backend/graphql/sendOperation';
import { useSubscription } from '@/backend/graphql/useSubscription';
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

/**
 * The schedule of the live TV, kept up to date. null until there is one. If it can't be read it
 * counts as empty, unless `keepsLast` is set.
 */
export function useSchedule({ keepsLast = false } = {}): {
  schedule: StreamItem[] | null;
  askAgain: () => void;
} {
  const [schedule, setSchedule] = useState<StreamItem[] | null>(null);
  const [turns] = useState(createTurns);
  const isAsking = useRef(false);

  const take = useCallback(
    (readable?: StreamItem[]) => {
      if (!readable && keepsLast) return;
      const told = readable ?? NOTHING;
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
        // An event that came before the answer is newer.
        if (turn.isLatest()) take(answer.DAVEVIRUgetStreamSchedule?.schedule);
      })
      .catch(() => {})
      .finally(() => (isAsking.current = false));
  }, [take, turns]);

  useEffect(askAgain, [askAgain]);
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
