import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedRef, useScrollOffset, useSharedValue } from 'react-native-reanimated';

import { rel, width } from '@/core/deviceMetrics';
import { useSnapping } from '@/device/touch/useSnapping';
import { COVER_WIDTH, SeasonCover } from './SeasonCover';
import type { SeasonInfo } from '../state/seasonRecords';

interface Props {
  seasons: number[];
  /** The details of a season; `undefined` until its file is loaded. */
  infoOf: (seasonId: number) => Partial<SeasonInfo> | undefined;
  /** The season in the middle. */
  selected: number;
  onSelect: (seasonId: number) => void;
}

/** The covers of all seasons, side by side. */
export function SeasonCarousel({ seasons, infoOf, selected, onSelect }: Props) {
  const scroller = useAnimatedRef<Animated.ScrollView>();
  const place = Math.max(seasons.indexOf(selected), 0) * COVER_WIDTH;
  // An iPhone sends no scroll event for the first position, so the offset must start with it.
  const offset = useScrollOffset(scroller, useSharedValue(place));
  const before = useRef(0);
  const [turns, setTurns] = useState(0);
  const choose = (index: number) => {
    const seasonId = seasons[index];
    if (seasonId === undefined || seasonId === selected) return;
    onSelect(seasonId);
    setTurns((before) => before + 1);
  };
  const { list, item, lead } = useSnapping(COVER_WIDTH, choose, place / COVER_WIDTH);

  // Scrolls to the selected season. If the viewer swipes to a season that can't be loaded, the
  // running one may be selected again before anything was drawn. Then `place` hasn't changed, and
  // only `turns` makes this effect run, which scrolls back.
  useEffect(() => {
    scroller.current?.scrollTo({ x: place, animated: turns > 0 || before.current > 0 });
    before.current = place;
  }, [scroller, place, turns]);

  return (
    <Animated.ScrollView
      {...list}
      ref={scroller}
      testID="seasons"
      horizontal
      contentOffset={{ x: place, y: 0 }}
      showsHorizontalScrollIndicator={false}
      style={[styles.carousel, list.style]}
      contentContainerStyle={styles.covers}
    >
      {seasons.map((seasonId, index) => (
        <SeasonCover
          key={seasonId}
          info={infoOf(seasonId)}
          index={index}
          isChosen={seasonId === selected}
          offset={offset}
          style={item}
          onPress={() => lead(scroller.current, index)}
        />
      ))}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({
  carousel: { height: rel(491), flexGrow: 0 },
  covers: { alignItems: 'center', paddingHorizontal: (width - COVER_WIDTH) / 2 },
});
