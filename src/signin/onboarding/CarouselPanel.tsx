import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { insets, isPhone, rel, width } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { PageDots } from '@/ui/pages/PageDots';
import { SlideCard, type Slide } from '@/ui/pages/SlideCard';
import { useSlides } from '@/ui/pages/useSlides';
import { Theme } from '@/ui/theme/Theme';
import { CARD_HEIGHT, type CardSize } from './cardSizes';
import { DeclineLink } from './DeclineLink';

interface Action {
  label: string;
  onPress: () => void;
}

interface Props {
  slides: Slide[];
  size: CardSize;
  /** The text of the main button, except on the last card. */
  next: string;
  /** What the main button does on the last card. */
  last: Action;
  /** The link below the main button on the last card, such as "Nej tack". */
  decline?: Action;
  /** Drawn over everything. The cards can't be moved while it is there. */
  sheet?: ReactNode;
}

/**
 * The area of the cards gives up this much of its height to the system's bars. It is still taller
 * than a card, so the cards fit.
 */
const TAKEN = Math.min(insets.top + insets.bottom, 0.1 * CARD_HEIGHT);

/** Cards to swipe through, and a button that leads to the next one. */
export function CarouselPanel({ slides, size, next, last, decline, sheet }: Props) {
  const { index, position, goTo, swipe } = useSlides(slides.length, size.width, !sheet);
  const isLast = index === slides.length - 1;

  const areaHeight = (decline ? 1.3 : 1.2) * CARD_HEIGHT - TAKEN;
  return (
    <>
      <View style={styles.panel} aria-hidden={!!sheet}>
        <GestureDetector gesture={swipe} touchAction="pan-y">
          <View style={[styles.area, { height: areaHeight }]}>
            {slides.map((slide, at) => (
              <SlideCard
                key={at}
                {...slide}
                at={at}
                size={size}
                drop={0.1 * CARD_HEIGHT}
                position={position}
              />
            ))}
          </View>
        </GestureDetector>
        <PageDots count={slides.length} current={index} colour={baseColors.teal} />
        <Theme.Button
          // On the last card, another `key` replaces the button with a new one. As the new button
          // has just appeared, it ignores a quick second tap that was meant for "next".
          key={isLast ? 'last' : 'next'}
          type="longslim"
          style={styles.button}
          onPress={isLast ? last.onPress : () => goTo(index + 1)}
        >
          {isLast ? last.label : next}
        </Theme.Button>
        {decline && <DeclineLink {...decline} isShown={isLast} />}
      </View>
      {sheet}
    </>
  );
}

const styles = StyleSheet.create({
  panel: { alignSelf: 'stretch', alignItems: 'center' },
  area: {
    width,
    marginTop: rel(20),
    paddingTop: isPhone ? 0 : rel(20),
    alignItems: 'center',
    userSelect: 'none',
  },
  button: { fontFamily: 'Kanto-SemiBold', fontSize: rel(20) },
});
