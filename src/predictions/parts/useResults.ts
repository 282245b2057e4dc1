import { useEffect, useRef } from 'react';
import { useStore } from 'react-redux';

import { askOutsideRush } from '@/core/contest/askOutsideRush';
import { useReconnections } from '@/core/life/reconnections';
import { createTries } from '@/core/life/tries';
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

/**
 * The pauses between two readings (`readUntilJudged`). Some predictions may never be marked, so the
 * pauses grow. They are short again when the viewer or the connection returns.
 */
const PACE = { first: 5000, longest: 5 * 60_000 };

/**
 * Calls `read` once, and then again until the service has marked what was right in the predictions.
 * The returned function stops it. For `hasNothingYet`, see `askOutsideRush`.
 */
function readUntilJudged(
  read: () => Promise<unknown>,
  isUnjudged: () => boolean,
  hasNothingYet = false,
): () => void {
  const tries = createTries(PACE);
  let isWanted = true;
  const attempt = async () => {
    await read();
    if (isWanted && isUnjudged()) tries.again(() => void attempt());
  };
  const callOff = askOutsideRush(attempt, hasNothingYet);
  return () => {
    isWanted = false;
    callOff();
    tries.cancel();
  };
}

/**
 * Whether a competition is scored, but the service hasn't marked yet what was right in the viewer's
 * prediction.
 */
function isOwnUnjudged(state: RootState, cid: number): boolean {
  const prediction = getRegisteredPrediction(state, cid);
  const competition = getPredictedCompetition(state, cid);
  const isRegistered = !!competition && isComplete(prediction, competition);
  return isRegistered && !prediction.result?.length && isScored(state, cid);
}

const areFriendsUnjudged = (state: RootState): boolean =>
  getPredictingFriends(state, scoredUpTo(state)).some(({ score }) => !score);

/**
 * Reads the viewer's prediction of this competition if the prediction has no result yet. If the
 * competition is scored already, repeats that until the result is there. With `isScoreShown`, reads
 * the prediction once even if it has a result, because the total score may have changed.
 */
export function useOwnResult(cid?: number, { isScoreShown = false } = {}): void {
  const dispatch = useDispatch();
  const { getState } = useStore<RootState>();
  const reconnections = useReconnections('prediction');
  const isMissing = useAppSelector(
    (state) => cid !== undefined && !getRegisteredPrediction(state, cid).result?.length,
  );
  const readAt = useRef<number>(undefined);
  useEffect(() => {
    const isDue = isMissing || (isScoreShown && readAt.current !== reconnections);
    if (cid === undefined || !isDue) return;
    const read = () => {
      readAt.current = reconnections;
      return dispatch(getUserPrediction());
    };
    return readUntilJudged(read, () => isOwnUnjudged(getState(), cid));
  }, [dispatch, getState, isScoreShown, isMissing, cid, reconnections]);
}

/**
 * Keeps the friends' predictions up to date, until the service has marked what was right in all of
 * them.
 */
export function useFriendsResults(): void {
  const dispatch = useDispatch();
  const { getState } = useStore<RootState>();
  const reconnections = useReconnections('friends');
  const friendCount = useAppSelector((state) => acceptedFriendIds(state).length);
  const scored = useAppSelector(scoredUpTo);
  useEffect(
    () =>
      readUntilJudged(
        () => dispatch(getFriendsPredictions()),
        () => areFriendsUnjudged(getState()),
        !getPredictingFriends(getState(), scored).length,
      ),
    [dispatch, getState, friendCount, scored, reconnections],
  );
}
