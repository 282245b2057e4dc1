import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { isPhone, rel, width } from '@/core/deviceMetrics';
import { Theme } from '@/ui/theme/Theme';
import { Card, type Slide } from './Card';
import { CARD_HEIGHT, type CardSize } from './cardSizes';
import { DeclineLink } from './DeclineLink';
import { Dot } from './Dot';

interface Action {
  label: string;
  onPress: () => void;
}

interface Props {
  slides: Slide[];
  size: CardSize;
  /** Of the main button, on every card but the last. */
  next: string;
  /** What the main button does on the last card. */
  last: Action;
  /** A way out that shows on the last card. */
  decline?: Action;
  /** Lies over everything, and keeps the cards where they are. */
  sheet?: ReactNode;
}

/** Cards to swipe through, and a button that leads from one to the next. */
export function CarouselPanel({ slides, size, next, last, decline, sheet }: Props) {
  const [index, setIndex] = useState(0);
  const position = useSharedValue(0);
  const start = useSharedValue(0);
  const end = slides.length - 1;
  const isLast = index === end;

  const goTo = (card: number) => {
    setIndex(card);
    position.set(withTiming(card));
  };
  const swipe = Gesture.Pan()
    .enabled(!sheet)
    .activeOffsetX([-10, 10])
    .onStart(() => start.set(position.get()))
    .onUpdate(({ translationX }) => {
      position.set(Math.min(end, Math.max(0, start.get() - translationX / size.width)));
    })
    .onEnd(({ velocityX }) => {
      const from = Math.round(start.get());
      const wanted = Math.round(position.get() - (0.2 * velocityX) / size.width);
      const card = Math.min(end, from + 1, Math.max(0, from - 1, wanted));
      position.set(withTiming(card));
      scheduleOnRN(setIndex, card);
    });

  const areaHeight = (decline ? 1.3 : 1.2) * CARD_HEIGHT;
  return (
    <>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View style={[styles.area, { height: areaHeight }]}>
          {slides.map((slide, at) => (
            <Card key={at} {...slide} at={at} size={size} position={position} />
          ))}
        </View>
      </GestureDetector>
      <View style={styles.dots}>
        {slides.map((_, at) => (
          <Dot key={at} isCurrent={at === index} />
        ))}
      </View>
      <Theme.Button
        type="longslim"
        style={styles.button}
        onPress={isLast ? last.onPress : () => goTo(index + 1)}
      >
        {isLast ? last.label : next}
      </Theme.Button>
      {decline && <DeclineLink {...decline} isShown={isLast} />}
      {sheet}
    </>
  );
}

const styles = StyleSheet.create({
  area: {
    width,
    marginTop: rel(20),
    paddingTop: isPhone ? 0 : rel(20),
    alignItems: 'center',
    userSelect: 'none',
  },
  dots: { flexDirection: 'row', justifyContent: 'center', marginBottom: rel(24) },
  button: { fontSize: rel(20) },
});
