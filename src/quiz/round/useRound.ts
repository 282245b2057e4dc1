/*
 * Keeps the round that a game screen plays: `getRound` fills `held`, and the reply to a chosen
 * category is merged into it. Both calls share `fail`, which parts refusals from the failures that
 * only set `hasFailed`.
 */
import { useEffect, useRef, useState } from 'react';

import { setInGameRound } from '@/core/life/lifeActions';
import { keepAsking } from '@/core/life/tries';
import { leadUp } from '@/core/navigation/leadUp';
import { useDispatch } from '@/core/store/useDispatch';
import { meaningOf } from '@/core/values/failures';
import { chooseCategory, getRound } from '../state/getRound';
import type { Move, QuizCategory, QuizRound } from '../state/records';

/**
 * Loads the current round of a game only once, so that no question changes while the viewer plays.
 * If the service refuses a call, leads back to the start of the quiz.
 */
export function useRound(gameId: string) {
  const dispatch = useDispatch();
  const [held, setHeld] = useState<{ move: Move; round: QuizRound }>();
  const [hasFailed, setFailed] = useState(false);
  // A ref changes at once, while state would wait for the next render and let a quick second tap
  // send another choice.
  const isChoosing = useRef(false);
  const [isRefused, setRefused] = useState(false);

  function fail(failure: unknown) {
    if (meaningOf(failure) === 'no') setRefused(true);
    else setFailed(true);
  }

  useEffect(() => {
    if (isRefused) leadUp('/quiz');
  }, [isRefused]);

  useEffect(() => {
    // While this is set, `getGames` returns without a call, so the cleanup must unset it.
    dispatch(setInGameRound(true));
    const stop = keepAsking(() => dispatch(getRound(gameId)), setHeld, fail);
    return () => {
      stop();
      dispatch(setInGameRound(false));
    };
  }, [dispatch, gameId]);

  async function choose(category: QuizCategory) {
    if (!held || isChoosing.current) return;
    isChoosing.current = true;
    try {
      const chosen = await dispatch(chooseCategory(held.move, category));
      // The reply's fields replace those of the round, while `move` stays the same. Without a
      // reply, the old round remains.
      if (chosen) setHeld({ ...held, round: { ...held.round, ...chosen } });
    } catch (failure) {
      fail(failure);
    } finally {
      isChoosing.current = false;
    }
  }

  return { held, hasFailed, choose };
}
