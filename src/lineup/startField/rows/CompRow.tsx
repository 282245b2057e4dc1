/*
 * Draws a competition as a header and a row of cards that scrolls sideways. The same row serves
 * for the current competition, for those who have gone on, and for any other. A picture loads only
 * when two conditions meet: the page has scrolled near the row, and the row has scrolled far
 * enough to reach the card. The sideways position goes through `useKept`, under a key of season
 * and competition, and gives the row its start.
 */
import { memo, use, useState } from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import { isSequential } from '@/core/values/collections';
import { rel, width } from '@/core/deviceMetrics';
import { useKept } from '@/core/navigation/useKept';
import { useTexts } from '@/core/texts/texts';
import { useStartAt } from '@/ui/pages/useStartAt';
import { Image } from '@/ui/pictures/Image';
import { Text } from '@/ui/text/Text';
import { IsNear } from '../approach';
import { ArtistCard } from './ArtistCard';
import { CompRowHeader } from './CompRowHeader';
import type { FieldCompetition } from '../fieldCompetition';
import type { FieldPlace } from '../../state/openArtist';
import { PlaceCard } from './PlaceCard';

interface Props {
  comp: FieldCompetition;
  place: FieldPlace;
  includeCountry: boolean;
  /** The large row of this week's competition. */
  isCurrent?: boolean;
  /** Shows who has gone on to this competition, and the places that are still free. */
  isResults?: boolean;
  /** Whether this is the final, with results. Its artists are then in the order of their places. */
  isFinalWithResults?: boolean;
}

const GAP = rel(10);
/**
 * Stands in for a missing place, so that such entries are sorted last.
 */
const LAST = Number.MAX_SAFE_INTEGER;

/** The artists of a competition, side by side. */
export const CompRow = memo(function CompRow({
  comp,
  place,
  includeCountry,
  isCurrent = false,
  isResults = false,
  isFinalWithResults = false,
}: Props) {
  const t = useTexts('entries.general');
  const isRowNear = use(IsNear);
  // From the left edge of one card to that of the next. The widths must be those of `ArtistCard`.
  const step = rel(isCurrent ? 165 : 110) + GAP;
  const [start, keep] = useKept(`row ${place.seasonId}/${comp.competitionId}`, 0);
  // How many cards, from the left, may load their pictures. With a step of 120 and a width of 390,
  // a row that starts at 0 has 4.
  const [reached, setReached] = useState(Math.ceil((start + width) / step));
  const reach = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { x } = nativeEvent.contentOffset;
    keep(x);
    // One card more than is in view, so that its picture can load ahead. Scrolled to 100 in the
    // same example, 490 / 120 rounds up to 5, and this gives 6.
    const now = Math.ceil((x + width) / step) + 1;
    // The count only grows, so scrolling back doesn't take pictures away, and most scroll events
    // cause no render.
    if (now > reached) setReached(now);
  };

  // Sorts a copy, because `sort` changes its array and `comp.entries` belongs to the caller.
  const cards = isFinalWithResults
    ? [...comp.entries].sort(
        (one, other) => (one.sortPosition ?? LAST) - (other.sortPosition ?? LAST),
      )
    : comp.entries;
  const places = isResults ? Object.keys(comp.positions ?? {}).length : 0;
  // With 8 places and 5 artists, 3 cards are free, numbered 6 to 8. More artists than places give
  // none.
  const free = Array.from({ length: Math.max(places - cards.length, 0) });
  const isEmpty = !cards.length && !free.length;
  const badge = isFinalWithResults ? 'place' : 'outcome';
  // A row of those who have gone on has no badges. The final with results shows places; any other
  // row shows outcomes, unless its positions are sequential.
  const hasBadge = !isResults && (isFinalWithResults || !isSequential(comp.positions));

  return (
    <View role="region" aria-label={comp.name} style={styles.row}>
      {isCurrent && (
        <Image
          source={require('@/assets/img/gamestate/second.png')}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      )}
      <CompRowHeader
        comp={comp}
        isCurrent={isCurrent}
        hasDate={!isResults}
        hasResults={(cards[0]?.finalPosition ?? 0) > 0}
      />
      {isEmpty && (
        <View style={styles.waiting}>
          <Text style={styles.waitingText}>{t('no_lineup', 'Inväntar startfält')}</Text>
        </View>
      )}
      <ScrollView
        {...useStartAt(start)}
        horizontal
        showsHorizontalScrollIndicator={false}
        onScroll={reach}
        scrollEventThrottle={16}
        contentContainerStyle={styles.cards}
      >
        {cards.map((item, at) => (
          <IsNear key={item.entry_id} value={isRowNear && at < reached}>
            <ArtistCard
              item={item}
              place={place}
              isLarge={isCurrent}
              includeCountry={includeCountry}
              badge={hasBadge ? badge : undefined}
            />
          </IsNear>
        ))}
        {free.map((_, at) => (
          <PlaceCard key={at} nr={cards.length + at + 1} />
        ))}
      </ScrollView>
    </View>
  );
});

/**
 * `step` counts on the same `GAP`. Another gap here would make `reached` wrong.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: rel(18) },
  cards: { gap: GAP, paddingHorizontal: rel(18) },
  waiting: { height: rel(100), alignItems: 'center', justifyContent: 'center' },
  waitingText: { color: 'white', fontSize: rel(16) },
});
