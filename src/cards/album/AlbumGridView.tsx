/*
 * Shows an album as a grid of square cells, one for each entry of `albumCards`. `List` calls
 * `draw` for a row, which picks a pressable `OwnedItem` or a plain cell, depending on `isOwned`.
 * Showing an owned card also has an effect outside the grid: it dispatches `rewardCopies` with the
 * number of copies. The sizes of cells, rows and the list itself derive from the constants at the
 * top, so they have to change together.
 */
import { memo, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel, width } from '@/core/deviceMetrics';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { Pressable } from '@/ui/controls/Pressable';
import { List } from '@/ui/list/List';
import { Image } from '@/ui/pictures/Image';
import { Text } from '@/ui/text/Text';
import { B, P } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { rewardCopies } from '../state/rewardWithTrophies';
import { isOwned, type AlbumCard } from '../state/selectors';

const COLUMNS = isPhone ? 4 : 6;
/**
 * On a phone 400 wide, a cell is 87.5, or 97.5 with its margins. Four of them and the list's own
 * 10 at the sides fill the 400 exactly. On a larger screen 1000 wide, six cells of 137.5 make a
 * list of 895, which is centred.
 */
const CELL = width * (isPhone ? 0.25 : 0.15) - 12.5;
const MARGIN = 5;
/**
 * Made once out here, so that `List` gets the same object at each drawing.
 */
const PADDING = { sides: MARGIN, bottom: 40 };

interface Props {
  albumCards: AlbumCard[];
  /**
   * `draw` depends on this function, so pass the same one each time: a new one defeats `memo` and
   * makes a new `draw`.
   */
  onClickCard: (id: string) => void;
}

/** Keeps its picture if the card's data is loaded again without one. */
function CardThumbnail({ uri, label }: { uri?: string; label?: string }) {
  const [last, setLast] = useState(uri);
  // Setting state while rendering makes React start this component again at once, before the old
  // picture is shown. The comparison ends the loop, and an empty `uri` leaves `last` as it was.
  if (uri && uri !== last) setLast(uri);
  return (
    <Image source={last} accessibilityLabel={label} contentFit="contain" style={styles.thumbnail} />
  );
}

/**
 * A component of its own, because `draw` is a plain callback and can't use hooks for a card.
 */
function OwnedItem({ card, onClickCard }: { card: AlbumCard } & Pick<Props, 'onClickCard'>) {
  const t = useTexts('cards.grid');
  const dispatch = useDispatch();
  const { main } = useJuryColors();
  const { id, cardNumber, title, total = 0, unNumbered } = card;
  // `total` includes the copies without a number. With 3 copies, 1 of them unnumbered, the gold
  // badge says 2 and the plain one 1. A missing `total` counts as 0, and the tests for `> 0` below
  // then hide the gold badge.
  const numbered = total - unNumbered;
  // Runs after the cell is first shown and again when `total` changes. Drawing the cell again with
  // the same number sends nothing.
  useEffect(() => dispatch(rewardCopies(total)), [total, dispatch]);
  return (
    <Pressable
      role="button"
      testID={`grid${id}`}
      onPress={() => onClickCard(id)}
      style={styles.cell}
    >
      {/*
       * A cell is reused for other cards, and `CardThumbnail` keeps its last picture. Without the
       * key, that could be the picture of another card.
       */}
      <CardThumbnail key={id} uri={card.images?.thumb?.uri} label={title} />
      <View style={styles.tag}>
        <Text style={styles.number}>{cardNumber}</Text>
      </View>
      <View style={styles.counts}>
        {numbered > 0 && (
          <View testID="numbered" style={styles.badge}>
            <Image
              source={require('@/assets/img/rezeduzi/gold_badge.png')}
              style={StyleSheet.absoluteFill}
            />
            <B
              white
              aria-label={t('gold', 'Guldkort: {{number}}', { number: numbered })}
              style={styles.count}
            >
              {numbered}
            </B>
          </View>
        )}
        {unNumbered > 0 && (
          <View testID="unnumbered" style={[styles.badge, { backgroundColor: main }]}>
            <B
              white
              aria-label={t('plain', 'Vanliga kort: {{number}}', { number: unNumbered })}
              style={styles.count}
            >
              {unNumbered}
            </B>
          </View>
        )}
      </View>
    </Pressable>
  );
}

/**
 * The key doesn't depend on whether the viewer has the card, so a row keeps it when the card is
 * won.
 */
const keyOf = ({ id }: AlbumCard) => `grid${id}`;

/** A card that the viewer lacks is a pale cell with only its number. */
export const AlbumGridView = memo(function AlbumGridView({ albumCards, onClickCard }: Props) {
  const draw = useCallback(
    (card: AlbumCard) =>
      isOwned(card) ? (
        <OwnedItem card={card} onClickCard={onClickCard} />
      ) : (
        <View testID={keyOf(card)} style={[styles.cell, styles.lacking]}>
          <P>{card.cardNumber}</P>
        </View>
      ),
    [onClickCard],
  );
  return (
    <List
      name="album-grid"
      rows={albumCards}
      keyOf={keyOf}
      draw={draw}
      columns={COLUMNS}
      usualHeight={CELL + 2 * MARGIN}
      padding={PADDING}
      style={styles.list}
    />
  );
});

/**
 * The badges stick out of the cell by 5 at the top and 2 at the right, into its margin. So `cell`
 * must not clip its content, and the thumbnail rounds its own corners.
 */
const styles = StyleSheet.create({
  list: { alignSelf: 'center', width: COLUMNS * (CELL + 2 * MARGIN) + 2 * MARGIN },
  cell: { width: CELL, height: CELL, margin: MARGIN, borderRadius: 5, backgroundColor: '#E7DCDC' },
  lacking: { justifyContent: 'center' },
  thumbnail: { flex: 1, borderRadius: 5 },
  tag: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    paddingHorizontal: rel(6),
    paddingVertical: rel(3),
    borderTopRightRadius: rel(5),
    borderBottomLeftRadius: rel(5),
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  number: { fontSize: rel(10), color: 'white' },
  counts: { position: 'absolute', top: -5, right: -2, flexDirection: 'row', gap: 2 },
  badge: {
    paddingHorizontal: rel(7),
    paddingVertical: rel(3),
    borderRadius: rel(4),
    overflow: 'hidden',
    boxShadow: '0 0 0 1px rgba(255, 255, 255, 0.9)',
  },
  count: { fontSize: rel(14) },
});
