import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useLocation, useParams } from 'react-router';

import { getContentType, TrackView } from '@/backend/accounts/tracking';
import { height, navigationHeight, rel } from '@/core/deviceMetrics';
import { integer } from '@/core/values/numbers';
import { hideLoader } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useKeptScroll } from '@/ui/pages/useKeptScroll';
import { Image } from '@/ui/pictures/Image';
import { Busy } from '@/ui/status/Busy';
import { createApproach } from './approach';
import { PastSeasonRows } from './PastSeasonRows';
import { RunningSeasonRows } from './RunningSeasonRows';
import { SeasonCarousel } from './SeasonCarousel';
import { usePastSeasons } from './usePastSeasons';

/**
 * The start field: the page of all seasons, with their competitions and artists. Each visit mounts
 * it anew, so that it opens with the season in its path, not with one that was chosen before.
 */
export function GameStateView() {
  return <StartField key={useLocation().key} />;
}

function StartField() {
  const { seasonId } = useParams();
  const dispatch = useDispatch();
  const seasons = useAppSelector(({ app }) => app.seasons);
  const runningInfo = useAppSelector(({ lineup }) => lineup.seasonInfo);
  const running = runningInfo?.seasonId ?? -1;
  const asked = seasonId === undefined ? running : integer(seasonId);
  const requested = seasons.includes(asked) ? asked : seasons[0];

  // Stays `undefined` until a season is chosen. Until then `requested` counts, which may still
  // change: the list of seasons may arrive late.
  const [choice, choose] = useState<number>();
  const chosen = choice ?? requested;

  const past = usePastSeasons(seasons.filter((id) => id !== running));
  const isThere = chosen === running || chosen in past.seasons;
  // If a season can't be loaded, show the running one, which is always there.
  const shown = isThere || past.isLoading ? chosen : running;
  // If the running season shows because another couldn't be loaded, stay with it. Otherwise the
  // page would change under a reader's eyes when the other season is loaded later.
  if (shown !== chosen && seasons.includes(shown)) choose(shown);
  const isLoading = !isThere && past.isLoading;

  const scroller = useRef<ScrollView>(null);
  const [approach] = useState(() => createApproach(1.3 * height));
  const { scrollPos, events } = useKeptScroll(scroller, !isLoading, approach.moved);

  useEffect(() => {
    TrackView('start-field', getContentType('start-field'));
    dispatch(hideLoader());
  }, [dispatch]);

  return (
    <View style={styles.screen}>
      <ScrollView
        ref={scroller}
        {...events}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        bounces={false}
        overScrollMode="never"
        contentContainerStyle={styles.content}
      >
        <Image
          source={require('@/assets/img/gamestate/top.png')}
          contentFit="cover"
          style={styles.top}
        />
        <SeasonCarousel
          seasons={seasons}
          infoOf={(id) => (id === running ? runningInfo : past.seasons[id]?.seasonInfo)}
          selected={shown}
          onSelect={choose}
        />
        {isLoading && <Busy style={styles.loading} size={rel(60)} />}
        {shown === running && seasons.includes(running) && (
          <RunningSeasonRows approach={approach} scrollPos={scrollPos} />
        )}
        {past.seasons[shown] && shown !== running && (
          <PastSeasonRows
            key={shown}
            season={past.seasons[shown]}
            approach={approach}
            scrollPos={scrollPos}
          />
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
  top: { position: 'absolute', top: 0, left: 0, width: '100%', height: rel(491) },
  content: { paddingBottom: navigationHeight + rel(20) },
  loading: { alignItems: 'center', paddingVertical: rel(60) },
});
