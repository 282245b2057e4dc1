/*
 * Turns a horizontal drag into a place in a row of cards. The gesture's callbacks run on the UI
 * thread and write to `position`, so cards can follow the finger without a React render. React
 * learns of the chosen card, as `index`, only at the end.
 */
import { useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useFling } from '../useFling';

/** The position of a row of cards, and the swipe that moves it by one card. */
export function useSlides(count: number, cardWidth: number, isEnabled = true) {
  const [index, setIndex] = useState(0);
  const position = useSharedValue(0);
  const start = useSharedValue(0);
  const fling = useFling();
  const end = count - 1;

  const goTo = (card: number) => {
    setIndex(card);
    position.set(withTiming(card));
  };
  const swipe = Gesture.Pan()
    .enabled(isEnabled)
    .activeOffsetX([-10, 10])
    .onStart(() => start.set(position.get()))
    .onChange(({ translationX, changeX }) => {
      fling.follow(changeX);
      position.set(Math.min(end, Math.max(0, start.get() - translationX / cardWidth)));
    })
    .onEnd(({ velocityX }) => {
      const from = Math.round(start.get());
      const wanted = Math.round(position.get() - (0.2 * fling.speed(velocityX)) / cardWidth);
      // At most one card from where the drag began: from card 2, a wanted 4 becomes 3, and a
      // wanted 0 becomes 1.
      const card = Math.min(end, from + 1, Math.max(0, from - 1, wanted));
      position.set(withTiming(card));
      scheduleOnRN(setIndex, card);
    });

  return { index, position, goTo, swipe };
}
