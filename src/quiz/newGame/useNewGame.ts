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
 * The games that were started, by the entry of the history. Going back to a screen shows its game,
 * and doesn't start another.
 */
const starts = new WeakMap<Location, Start>();

/**
 * Starts a new game. `isReturning` is true if the viewer has come back to the screen, and the game
 * is known already.
 */
export function useNewGame(
  userId: string,
  ask: Thunk<Promise<NewGame | undefined>>,
  opponentId?: string,
) {
  const dispatch = useDispatch();
  const location = useLocation();
  // A restart opens the overview, which shows the game. This path would start another one.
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
