/*
 * Drives the bar of one album tile: it waits for its turn in the row, fills, and turns gold if the
 * album is complete. `hasStarted` opens the way for the effects, and the store's `hasAnimated`
 * decides between filling slowly and showing the end at once.
 */
import { useEffect, useState } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTimeout } from '@/ui/useTimeout';
import { setAnimated } from '../state/getCollection';
import { rewardEvent } from '../state/rewardWithTrophies';
import { hasAnimated } from '../state/selectors';

/** Each tile of a row starts this much later than the one before. */
const STAGGER = 500;
/**
 * Shared by the animation and the timer, so that the gold comes when the bar is full.
 */
const FILL = 1000;

export const easeOut = Easing.out(Easing.cubic);

/** The bar of an album fills each time the list opens, until the viewer has seen it turn gold. */
export function useFill(album: number, index: number, percent: number) {
  const dispatch = useDispatch();
  const isSeen = useAppSelector((state) => hasAnimated(state, album));
  // A seen album starts at once, with its bar already in place.
  const [hasStarted, setStarted] = useState(isSeen);
  const [turnedGoldHere, setTurnedGoldHere] = useState(false);
  const progress = useSharedValue(isSeen ? percent : 0);

  // With an index of 2, the bar starts after 1000 ms.
  useTimeout(() => setStarted(true), index * STAGGER);

  useEffect(() => {
    if (!hasStarted) return;
    progress.set(isSeen ? percent : withTiming(percent, { duration: FILL, easing: easeOut }));
    if (percent < 100 || isSeen) return;
    const timer = setTimeout(() => {
      setTurnedGoldHere(true);
      dispatch(setAnimated(album));
    }, FILL);
    // If the list closes before the bar is full, the album isn't marked as seen, so the bar fills
    // again next time.
    return () => clearTimeout(timer);
  }, [hasStarted, isSeen, percent, progress, album, dispatch]);

  const isComplete = hasStarted && percent === 100;
  useEffect(() => {
    if (isComplete) dispatch(rewardEvent('complete_cardseries'));
  }, [isComplete, dispatch]);

  // `turnedGoldHere` stays false for an album that was gold from the start, which `isGold` alone
  // can't tell.
  return { progress, hasStarted, isComplete, isGold: isComplete && isSeen, turnedGoldHere };
}
