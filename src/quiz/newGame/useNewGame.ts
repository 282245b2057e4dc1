import { useEffect, useEffectEvent, useState } from 'react';
import { useLocation, type Location } from 'react-router';

import { getHistory } from '@/core/navigation/globalHistory';
import { useReopensAt } from '@/core/navigation/useReopensAt';
import type { Thunk } from '@/core/store/actions';
import { useDispatch } from '@/core/store/useDispatch';
import { whyNoGame, type NoGame } from '../state/quizActions';
import type { NewGame } from '../state/records';

interface Start {
  userId: string;
  ended: Promise<unknown>;
  outcome?: NewGame | NoGame;
}

/**
 * The games that were started, by the history entry of their screen. Going back to such a screen
 * must not start another game.
 */
const starts = new WeakMap<Location, Start>();

/**
 * Starts a new game. The returned `isReturning` is true if the viewer has come back to a screen
 * whose game was started before.
 */
export function useNewGame(
  userId: string,
  ask: Thunk<Promise<NewGame | undefined>>,
  opponentId?: string,
) {
  const dispatch = useDispatch();
  const location = useLocation();
  // After a restart of the app, this screen would start another game.
  useReopensAt('/quiz');
  const [entry] = useState(
    () => getHistory().entries?.find(({ key }) => key === location.key) ?? location,
  );
  const earlier = () => (starts.get(entry)?.userId === userId ? starts.get(entry) : undefined);
  const [outcome, setOutcome] = useState(() => earlier()?.outcome);
  const [isReturning] = useState(!!outcome);

  const begin = useEffectEvent((): Start => {
    const start: Start = earlier() ?? {
      userId,
      ended: dispatch(ask).then(
        (game) => (start.outcome = game ?? 'refused'),
        async (failure) => (start.outcome = await dispatch(whyNoGame(failure, opponentId))),
      ),
    };
    starts.set(entry, start);
    return start;
  });
  useEffect(() => {
    const start = begin();
    void start.ended.then(() => setOutcome(start.outcome));
  }, []);

  return { outcome, isReturning };
}
