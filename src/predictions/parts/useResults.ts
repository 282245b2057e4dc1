import { useEffect, useRef } from 'react';
import { useStore } from 'react-redux';

import { askAfterPlan } from '@/core/contest/afterPlan';
import { useReconnections } from '@/core/life/reconnections';
import { useAnotherTry } from '@/core/life/tries';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { isScored, scoredUpTo } from '../state/cardCompetitions';
import { getFriendsPredictions, getUserPrediction } from '../state/fetchPredictions';
import {
  acceptedFriendIds,
  getPredictedCompetition,
  getRegisteredPrediction,
} from '../state/selectors';
import { isComplete } from '../state/slots';
import { getPredictingFriends } from '../state/tables';

/** The service may need a while to judge everybody's predictions. */
const PACE = { first: 5000 };

/** Whether the service has the viewer's prediction of a scored competition, but no result yet. */
function isOwnUnjudged(state: RootState, cid: number): boolean {
  const prediction = getRegisteredPrediction(state, cid);
  const competition = getPredictedCompetition(state, cid);
  const isRegistered = !!competition && isComplete(prediction, competition);
  return isRegistered && !prediction.result?.length && isScored(state, cid);
}

const areFriendsUnjudged = (state: RootState): boolean =>
  getPredictingFriends(state, scoredUpTo(state)).some(({ score }) => !score);

/**
 * Reads the viewer's predictions while that of a competition has no result, and again until the
 * service has judged it. Without a competition it reads nothing. With `isScoreShown` it reads them
 * at first in any case, because the total score may have changed.
 */
export function useOwnResult(cid?: number, { isScoreShown = false } = {}): void {
  const dispatch = useDispatch();
  const { getState } = useStore<RootState>();
  const reconnections = useReconnections('prediction');
  const { tries, onFailure } = useAnotherTry(PACE);
  const isMissing = useAppSelector(
    (state) => cid !== undefined && !getRegisteredPrediction(state, cid).result?.length,
  );
  const readAt = useRef<number>(undefined);
  useEffect(() => {
    const isDue = isMissing || (isScoreShown && readAt.current !== reconnections);
    if (cid === undefined || !isDue) return;
    return askAfterPlan(async () => {
      readAt.current = reconnections;
      await dispatch(getUserPrediction());
      if (isOwnUnjudged(getState(), cid)) onFailure();
    });
  }, [dispatch, getState, isScoreShown, isMissing, cid, reconnections, tries, onFailure]);
}

/** Keeps the friends' predictions up to date, until all of them have been judged. */
export function useFriendsResults(): void {
  const dispatch = useDispatch();
  const { getState } = useStore<RootState>();
  const reconnections = useReconnections('friends');
  const { tries, onFailure } = useAnotherTry(PACE);
  const friendCount = useAppSelector((state) => acceptedFriendIds(state).length);
  const scored = useAppSelector(scoredUpTo);
  useEffect(
    () =>
      askAfterPlan(async () => {
        await dispatch(getFriendsPredictions());
        if (areFriendsUnjudged(getState())) onFailure();
      }, !getPredictingFriends(getState(), scored).length),
    [dispatch, getState, friendCount, scored, reconnections, tries, onFailure],
  );
}
