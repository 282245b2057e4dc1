/*
 * Shows what one avatar category offers, as tiles for the items and swatches for the colours of
 * one item. The offers, the reached rank and the current choice come from the store, and a tap
 * dispatches a new choice there, so the preview and this page follow the same state. The body
 * category has tiles for its colours instead of its items. The page of unlocked items has neither
 * a current choice nor swatches.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { updateAvatar } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { AvatarDrawing } from '../parts/AvatarDrawing';
import { RuledHeading, spokenChoice, TILE, TileGrid } from '../parts/tiles';
import {
  BODY,
  choiceIn,
  colouredItem,
  offersIn,
  UNLOCKED,
  wornAs,
} from '../state/avatar/avatarSelectors';
import type { AvatarItem } from '../state/avatar/avatarSlice';
import { reachedRank } from '../state/ranks';
import { Tile } from './Tile';

interface Props {
  category: string;
  name: string;
  colors: ProfileColors;
}

/** The page of one category. A tap chooses, but doesn't save. */
export function AvatarSectionView({ category, name, colors }: Props) {
  const t = useTexts('settings.avatar');
  const spoken = useTexts('settings.style');
  const dispatch = useDispatch();
  const offers = useAppSelector((state) => offersIn(state, category));
  const reached = useAppSelector(reachedRank);
  // `UNLOCKED` has no choice of its own, so on that page no tile is marked as chosen.
  const choice = useAppSelector((state) =>
    category === UNLOCKED ? undefined : choiceIn(state, category),
  );

  // Stores the choice under the item's own category, not the page's. Otherwise a tap on the
  // `UNLOCKED` page would be kept under `UNLOCKED` instead of where the item belongs.
  const choose = (item: AvatarItem, variant?: string) =>
    dispatch(updateAvatar(item.category, item.id, variant));
  // With a reached rank of 3, items of rank 3 are open and those of rank 4 aren't. This limits
  // only which item gives the swatches: the grid below still shows every offer, with its rank.
  const open = offers.filter(({ rank }) => rank <= reached).map(({ item }) => item);
  const coloured = category === UNLOCKED ? undefined : colouredItem(open, choice);
  // The variants have no names to read out, so the label numbers them from 1, in the order of the
  // object's keys.
  const swatches = Object.entries(coloured?.variants ?? {}).map(([variant, colour], place) => ({
    variant,
    colour,
    label: `${t('color', 'Färg')} ${place + 1}`,
    isChosen: variant === choice?.variant,
    // Swatches exist only if `coloured` does. The check is there for TypeScript, which can't tell
    // that inside the callback.
    onPress: () => coloured && choose(coloured, variant),
  }));

  // Each tile draws the body alone in one of its colours. `variant`, `colour` and `label` are
  // taken out first, so the spread passes on just `isChosen` and `onPress`.
  if (category === BODY) {
    return (
      <TileGrid name={name}>
        {swatches.map(({ variant, colour, label, ...swatch }) => (
          <Tile key={variant} name={label} light={colors.light} {...swatch}>
            <AvatarDrawing
              isBrief
              worn={coloured ? [{ item: coloured, colour }] : []}
              size={TILE}
            />
          </Tile>
        ))}
      </TileGrid>
    );
  }
  // A tap on a tile keeps the chosen variant, so the colour carries over to the next item. The
  // number in a tile's name is its place in the list, and an item without a positive id counts
  // too: if it comes first, the next tile is number 2.
  return (
    <>
      {swatches.length > 0 && (
        <>
          <RuledHeading colors={colors}>{t('color', 'Färg')}</RuledHeading>
          <ScrollView
            horizontal
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.swatches}
          >
            {swatches.map(({ variant, colour, label, isChosen, onPress }) => (
              <Pressable
                key={variant}
                role="button"
                aria-label={spokenChoice(spoken, label, 0, reached, isChosen)}
                onPress={onPress}
                style={[styles.swatch, { backgroundColor: colour }, isChosen && styles.chosen]}
              />
            ))}
          </ScrollView>
        </>
      )}
      <RuledHeading colors={colors}>{t('variations', 'Varianter')}</RuledHeading>
      <TileGrid name={t('variations', 'Varianter')}>
        {offers.map(({ item, rank }, place) => (
          <Tile
            key={item.id}
            testID={`avatar-item-${item.id}`}
            name={item.id > 0 ? `${name} ${place + 1}` : t('nothing', 'Inget')}
            light={colors.light}
            isChosen={item.id === choice?.item}
            rank={rank}
            onPress={() => choose(item, choice?.variant)}
          >
            <AvatarDrawing onDummy isBrief worn={[wornAs(item, choice?.variant)]} size={TILE} />
          </Tile>
        ))}
      </TileGrid>
    </>
  );
}

/**
 * `chosen` comes after `swatch` in the style list, so its border wins. The width and height
 * include the border, so a chosen swatch doesn't grow or push its neighbours.
 */
const styles = StyleSheet.create({
  swatches: { alignItems: 'center', gap: rel(10), height: rel(75), paddingHorizontal: rel(25) },
  swatch: {
    width: rel(50),
    height: rel(60),
    borderWidth: 1,
    borderRadius: rel(20),
    // A colour may be the same as the page's. The border keeps it visible.
    borderColor: 'rgba(128, 128, 128, 0.4)',
  },
  chosen: { borderWidth: 3, borderColor: baseColors.teal },
});
