import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { baseColors } from '@/ui/colorStyles';
import { Arrow } from '@/ui/controls/Arrow';
import { Moving } from '@/ui/pages/Moving';
import { B } from '@/ui/text/textStyles';

interface Place {
  /** The position in the row. It may be any number, because the row has no ends. */
  at: number;
  /** The index of the slide at this position. */
  index: number;
}

interface Props {
  titles: string[];
  /** Draws a slide below its title. `isCurrent` is false while the slide is sliding out. */
  draw: (index: number, isCurrent: boolean) => ReactNode;
}

/** Slides as wide as the screen, to turn with two arrows. After the last comes the first. */
export function EndlessSlides({ titles, draw }: Props) {
  const t = useTexts('group.start');
  const position = useSharedValue(0);
  /** The slide that shows, and after a press on an arrow also the one that is sliding out. */
  const [places, setPlaces] = useState<Place[]>([{ at: 0, index: 0 }]);
  const [{ at, index }] = places;
  const count = titles.length;

  useEffect(() => {
    const forget = () => setPlaces((all) => (all.length > 1 ? [all[0]] : all));
    const end = (finished?: boolean) => {
      'worklet';
      if (finished) scheduleOnRN(forget);
    };
    position.set(withTiming(at, undefined, end));
  }, [at, position]);

  const turn = (by: number) => {
    const next = (Math.min(index, count - 1) + by + count) % count;
    setPlaces([
      { at: at + by, index: next },
      { at, index },
    ]);
    screenReader.say(titles[next]);
  };
  const slides = places.map((place) => {
    const isCurrent = place.at === at;
    const look = { 'aria-hidden': !isCurrent, style: !isCurrent && styles.leaving };
    return {
      key: place.at,
      slide: Math.min(place.index, count - 1),
      isCurrent,
      moving: { at: place.at, position, ...look },
    };
  });

  return (
    <View style={styles.window}>
      <View style={styles.head}>
        <View>
          {slides.map(({ key, slide, moving }) => (
            <Moving key={key} {...moving}>
              <B style={styles.title}>{titles[slide]}</B>
            </Moving>
          ))}
        </View>
        {count > 1 && (
          <>
            <Arrow
              to="left"
              size={32}
              aria-label={t('previous_list', 'Föregående lista')}
              onPress={() => turn(-1)}
              style={styles.arrow}
            />
            <Arrow
              to="right"
              size={32}
              aria-label={t('next_list', 'Nästa lista')}
              onPress={() => turn(1)}
              style={styles.arrow}
            />
          </>
        )}
      </View>
      <View>
        {slides.map(({ key, slide, isCurrent, moving }) => (
          <Moving key={key} {...moving}>
            {draw(slide, isCurrent)}
          </Moving>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { gap: 6, overflow: 'hidden' },
  head: { height: 44, justifyContent: 'center' },
  title: { fontSize: Math.max(14, rel(16)), textAlign: 'center', color: baseColors.black },
  arrow: { top: 0, bottom: 0 },
  leaving: { position: 'absolute', top: 0, left: 0, right: 0 },
});
