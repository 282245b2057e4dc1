/*
 * Chooses which tiles the start page shows and how wide each is. `FeedWidgets` decides whether
 * there are tiles at all and holds their space, while `Cards` reads the state behind them and
 * exists only while the app is in use.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { viewerIsMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useRunningParties } from '@/groups/parts/useRunningParties';
import { useOwnResult } from '@/predictions/parts/useResults';
import { useBetweenTouches } from '@/ui/useBetweenTouches';
import { DaveviRU } from './DaveviRU';
import { predictionCard } from './predictionCard';
import { Tippa } from './Tippa';
import { WatchParty } from './WatchParty';
import { MARGIN } from './Widget';

function Cards({ isLive }: { isLive: boolean }) {
  const hasTv = useAppSelector(({ app }) => app.daveviRu > 0);
  const hasPredictions = useAppSelector(({ app }) => app.predictionsActive === 1);
  // The comparison is by field, so a new card object with equal fields causes no redraw.
  const card = useBetweenTouches(useAppSelector(predictionCard, shallowEqual));
  const parties = useBetweenTouches(useRunningParties());
  // Called even if no prediction tile is shown, because hooks must run at every drawing.
  useOwnResult(card.resultsOf, { isScoreShown: true });

  const hasParty = parties.length > 0;
  // Outside a broadcast, with TV, a party and predictions, the first two tiles are half and
  // `Tippa` is full. During one the TV tile is missing, so `Tippa` becomes half and sits beside
  // the party.
  const showsTv = hasTv && !isLive;
  return (
    <>
      {showsTv && <DaveviRU isHalf={hasParty} />}
      {hasParty && <WatchParty parties={parties} isHalf={card.isShown || showsTv} />}
      {card.isShown && hasPredictions && <Tippa card={card} isHalf={isLive && hasParty && hasTv} />}
    </>
  );
}

/**
 * Shows what the viewer can do now, each thing on a tile. While the app is in the background the
 * tiles are removed, but their space stays, so that the page doesn't jump.
 */
export function FeedWidgets({ isLive }: { isLive: boolean }) {
  const isChild = useAppSelector(viewerIsMinor);
  const runLife = useAppSelector(({ life }) => life.runLife);
  // The last measured height. It is applied only while the tiles are removed; otherwise they set
  // the height themselves.
  const [room, setRoom] = useState(0);
  // This must stay below the hooks, whose number may not change between drawings.
  if (isChild) return null;
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      style={[styles.row, !runLife && { height: room }]}
    >
      {runLife && <Cards isLive={isLive} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    paddingHorizontal: MARGIN,
  },
});
