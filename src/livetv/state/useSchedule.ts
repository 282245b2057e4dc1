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
 * The live TV's schedule, kept current; null until the service has told one. One that can't be read
 * counts as empty, unless the last good one is to be kept.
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
        // An event that has overtaken the answer knows better.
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
