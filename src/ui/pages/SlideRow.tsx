/*
 * Lets the viewer swipe through cards that lie over each other, with dots that show the place.
 * `useSlides` supplies that place in two forms: `position`, a shared value that the cards follow
 * during the swipe, and `index`, React state that moves the dots once the swipe has ended.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View, type TextStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { rel, width } from '@/core/deviceMetrics';
import { PageDots } from './PageDots';
import { SlideCard, type Slide } from './SlideCard';
import { useSlides } from './useSlides';

interface Props {
  slides: Slide[];
  size: ComponentProps<typeof SlideCard>['size'];
  dotColour: string;
  /** The colour of all dots but the current one. By default white. */
  otherDotColour?: string;
  titleStyle?: TextStyle;
  testID?: string;
}

/**
 * Also added to the height of the area, so that the lowered cards beside the middle one have room.
 */
const DROP = 20;

/** Slides to swipe through, with dots below. */
export function SlideRow({ slides, size, dotColour, otherDotColour, titleStyle, testID }: Props) {
  const { index, position, swipe } = useSlides(slides.length, size.width);
  return (
    <>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View testID={testID} style={[styles.area, { height: size.height + DROP + rel(20) }]}>
          {slides.map((slide, at) => (
            <SlideCard key={at} {...slide} {...{ at, size, titleStyle, position }} drop={DROP} />
          ))}
        </View>
      </GestureDetector>
      <PageDots
        count={slides.length}
        current={index}
        colour={dotColour}
        otherColour={otherDotColour}
      />
    </>
  );
}

const styles = StyleSheet.create({ area: { width, alignItems: 'center', userSelect: 'none' } });
