import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useNavigate } from 'react-router';

import { setInGameRound } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { keepAsking } from '@/core/values/lateAnswers';
import { chooseCategory, getRound } from '../state/getRound';
import { isRefusal } from '../state/quizApi';
import type { Move, QuizCategory, QuizRound } from '../state/records';

const RETRY = 3000;

/** Loads a round once. After that, nothing in the background changes it. */
export function useRound(gameId: string) {
  const dispatch = useDispatch();
  const navigate = useNavigate();
  const [held, setHeld] = useState<{ move: Move; round: QuizRound }>();
  const [hasFailed, setFailed] = useState(false);
  const isChoosing = useRef(false);
  const [isRefused, setRefused] = useState(false);
  const leave = useEffectEvent(() => navigate('/quiz', { replace: true }));

  useEffect(() => {
    if (isRefused) leave();
  }, [isRefused]);

  useEffect(() => {
    dispatch(setInGameRound(true));
    const stop = keepAsking(() => dispatch(getRound(gameId)), setHeld, {
      pause: RETRY,
      goesOn(failure) {
        if (isRefusal(failure)) setRefused(true);
        else setFailed(true);
        return !isRefusal(failure);
      },
    });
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
      if (chosen) setHeld({ ...held, round: { ...held.round, ...chosen } });
    } catch (failure) {
      setRefused(isRefusal(failure));
      setFailed(true);
    } finally {
      isChoosing.current = false;
    }
  }

  return { held, hasFailed, choose };
}
