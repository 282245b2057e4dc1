/*
 * Draws a panel that has two looks. If there is a survey and the viewer has seen the intro, the
 * panel is plain; otherwise the artists' pictures fade into one another behind a dark veil. One
 * shared number drives the fading: `Portraits` raises it at an interval, and each `Portrait` works
 * out its own opacity from it.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { currentUser } from '@/backend/user/currentUser';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { isPhone, rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { shuffled } from '@/core/values/collections';
import { SurveyTrigger } from '@/settings/parts/SurveyTrigger';
import { activeSurvey } from '@/settings/state/activeSurvey';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { B } from '@/ui/text/textStyles';
import { useInterval } from '@/ui/useInterval';

interface PortraitProps {
  id: number;
  index: number;
  /**
   * Counts the whole order, not just the pictures fetched so far. Otherwise the turns would shift
   * whenever a picture is added.
   */
  count: number;
  /** Begins at 0 with the first picture, and grows by 1 while one picture fades into the next. */
  shown: SharedValue<number>;
}

function Portrait({ id, index, count, shown }: PortraitProps) {
  const fading = useAnimatedStyle(() => {
    // The remainder of a negative number is negative, hence the second one. With 5 pictures and
    // `shown` at 3.25, picture 3 gets 0.25 and an opacity of 0.75; picture 4 gets 4.25, which is
    // 0.75 before its turn, and an opacity of 0.25.
    const past = (((shown.get() - index) % count) + count) % count;
    return { opacity: Math.max(0, 1 - Math.min(past, count - past)) };
  });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, fading]}>
      <ArtistImage id={id} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

function Portraits({ artists }: { artists: number[] }) {
  const [order] = useState(() => shuffled(artists));
  const shown = useSharedValue(0);
  // Counted apart from `shown`, so that each fade aims at a whole number, wherever the animation
  // is.
  const steps = useRef(0);
  // Fetching the pictures of a whole season at once would hold up the posts. So each picture is
  // fetched just before its turn.
  const [fetched, setFetched] = useState(2);
  // The first round fades to the second picture and adds the third, which so has 3.5 seconds to
  // load before it begins to show.
  useInterval(
    () => {
      shown.set(withDelay(500, withTiming(++steps.current, { duration: 1000 })));
      if (fetched < order.length) setFetched(fetched + 1);
    },
    order.length > 1 ? 3000 : null,
  );
  return order
    .slice(0, fetched)
    .map((id, index) => (
      <Portrait key={id} id={id} index={index} count={order.length} shown={shown} />
    ));
}

/** The top of the start page between broadcasts. A press opens the list of all songs. */
export function NotLiveTop() {
  const t = useTexts('startpage.header_not_live');
  const entries = useAppSelector(({ lineup }) => lineup.entries);
  const hasSurvey = useAppSelector(
    (state) => !!activeSurvey(state) && !!currentUser(state)?.hasSeenIntro,
  );
  const isChild = useAppSelector(viewerIsMinor);
  // An artist with several songs counts once, because `Portraits` uses the ids as keys.
  const artists = [...new Set(entries.map(({ contestant_id }) => contestant_id))];
  if (!artists.length) return <View style={styles.top} />;
  return (
    <View style={styles.top}>
      {hasSurvey && !isChild && <SurveyTrigger />}
      <Pressable
        role="button"
        onPress={() => getHistory().navigate?.('/gamestate')}
        style={[styles.panel, hasSurvey ? styles.plain : styles.pictured]}
      >
        {!hasSurvey && <Portraits key={artists.join()} artists={artists} />}
        {!hasSurvey && <View style={styles.veil} />}
        <B white style={styles.heading}>
          {t('artists', 'BIDRAG')}
        </B>
      </Pressable>
    </View>
  );
}

/**
 * The portraits lie absolutely in the panel and give it no height, so `pictured` must set one.
 */
const styles = StyleSheet.create({
  top: { paddingTop: 44, paddingHorizontal: 15, paddingBottom: 15 },
  panel: { padding: 20, borderRadius: 20, overflow: 'hidden', backgroundColor: baseColors.black },
  pictured: { height: isPhone ? 200 : 400 },
  plain: { alignItems: 'center' },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  heading: { fontSize: rel(24), lineHeight: rel(30) },
});
