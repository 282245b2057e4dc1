import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useSnapping } from '@/device/touch/useSnapping';
import { Arrow } from '../controls/Arrow';
import { useStartAt } from './useStartAt';

interface Props<Page> {
  pages: readonly Page[];
  /** Only the current page may have controls that can get the focus. */
  draw: (page: Page, isCurrent: boolean) => ReactNode;
  /** Shown above the pages, between the arrows. */
  title: ReactNode;
  /** The page to open first. */
  first?: number;
  onTurn?: (index: number) => void;
  arrowSize?: number;
}

/**
 * Pages side by side, to swipe or to turn with two arrows. It is as high as the current page, so
 * that a short page has no empty space below.
 */
export function Pager<Page>({ pages, draw, title, first = 0, onTurn, arrowSize }: Props<Page>) {
  const t = useTexts('messages.general');
  const [chosen, setChosen] = useState(first);
  const current = Math.max(0, Math.min(chosen, pages.length - 1));
  const start = useStartAt(current * width);
  const choose = (index: number) => {
    setChosen(index);
    // After an arrow, the list reports the same page once more when it stands still.
    if (index !== current) onTurn?.(index);
  };
  const snapping = useSnapping(width, choose);

  const turnTo = (index: number) => {
    choose(index);
    snapping.lead(start.ref.current, index);
  };

  return (
    <View style={{ width }}>
      <View style={styles.head}>
        {title}
        {current > 0 && (
          <Arrow
            to="left"
            size={arrowSize}
            aria-label={t('previous_page', 'Föregående sida')}
            onPress={() => turnTo(current - 1)}
            style={styles.arrow}
          />
        )}
        {current < pages.length - 1 && (
          <Arrow
            to="right"
            size={arrowSize}
            aria-label={t('next_page', 'Nästa sida')}
            onPress={() => turnTo(current + 1)}
            style={styles.arrow}
          />
        )}
      </View>
      <ScrollView
        {...start}
        horizontal
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        {...snapping.list}
      >
        {pages.map((page, index) => (
          <View
            key={index}
            aria-hidden={index !== current}
            style={[styles.page, { width }, snapping.item]}
          >
            <View style={index !== current && styles.aside}>{draw(page, index === current)}</View>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { minHeight: 48, justifyContent: 'center' },
  arrow: { top: 0, bottom: 0 },
  page: { overflow: 'hidden' },
  aside: { position: 'absolute', top: 0, left: 0, right: 0 },
});
