/*
 * Shows the albums as tiles, with a line above that says how many cards the viewer has of how many
 * there are. The selectors give the albums and two records of card lists, both keyed by album id.
 * Their lengths are summed for the line of text, and looked up album by album for the tiles. The
 * viewer's sum also goes to `rewardCollected`.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { headRoom, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { KeptScrollView } from '@/ui/pages/KeptScrollView';
import { H1, P } from '@/ui/text/textStyles';
import { Wash } from '../parts/Wash';
import { rewardCollected } from '../state/rewardWithTrophies';
import { albumsOf, getAlbumAndUserCards, isCollectionKnown } from '../state/selectors';
import { AlbumSelectItem } from './AlbumSelectItem';

/**
 * Turns a place in the list into a column: tiles 0 to 5 get the indexes 0, 1, 2, 0, 1, 2.
 */
const IN_A_ROW = 3;

/**
 * Adds up the lengths of all lists, so lists of 3, 0 and 5 cards give 8, and an empty record gives
 * 0.
 */
const sumOf = (lists: Record<string, unknown[]>) =>
  Object.values(lists).reduce((sum, cards) => sum + cards.length, 0);

/** All albums, and how many cards of each the viewer has. */
export function AlbumSelectView() {
  const t = useTexts('cards.main');
  const dispatch = useDispatch();
  const albums = useAppSelector(albumsOf);
  const isKnown = useAppSelector(isCollectionKnown);
  // The defaults let the sums and the lookups below work before there are any records.
  const { albumCards = {}, userCards = {} } = useAppSelector(getAlbumAndUserCards);
  const [count, totalCount] = [sumOf(userCards), sumOf(albumCards)];
  // Runs after the first render and again when the count changes, not at each redraw.
  useEffect(() => dispatch(rewardCollected(count)), [count, dispatch]);

  return (
    <View style={styles.screen}>
      <Wash />
      <H1 style={styles.headline}>{t('headline', 'SAMLARKORT').toUpperCase()}</H1>
      <P>
        {isKnown
          ? t('desc', 'Du har samlat {{count}} av {{totalCount}} kort totalt', {
              count,
              totalCount,
            })
          : ' '}
      </P>
      <KeptScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.tiles}>
        {albums?.map((album, at) => (
          <AlbumSelectItem
            key={album.id}
            album={album}
            index={at % IN_A_ROW}
            total={albumCards[album.id]?.length ?? 0}
            collected={userCards[album.id]?.length ?? 0}
          />
        ))}
      </KeptScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  headline: { marginTop: 54 + headRoom, marginBottom: 4, fontSize: rel(34), color: 'black' },
  tiles: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: rel(28),
    paddingTop: rel(32),
    paddingBottom: 60,
    paddingHorizontal: rel(10),
  },
});
