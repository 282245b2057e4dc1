/*
 * Draws a theme as a tile with its title below. The rank that the viewer has reached comes from
 * the store and is compared with the rank at which the theme unlocks. That comparison decides
 * whether the tile can be pressed, and whether it bears a veil with a lock or a mark for a new
 * theme. The parent says whether the theme is chosen and what a press does, so the tile keeps no
 * state.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import type { ProfileTheme } from '@/ui/user/profileTheme';
import { ProfileAssetThumbnail, type ThemeAsset } from '../parts/ProfileAssetThumbnail';
import { RankStar } from '../parts/RankStar';
import { ChosenMark, NewMark, spokenChoice, TILE, Veil } from '../parts/tiles';
import { reachedRank } from '../state/ranks';

interface Props {
  theme: ProfileTheme;
  asset: ThemeAsset;
  colors: ProfileColors;
  isChosen: boolean;
  onPress: () => void;
}

/** One theme in a row of the style screen. */
export function StyleChoice({ theme, asset, colors, isChosen, onPress }: Props) {
  const t = useTexts('settings.style');
  const reached = useAppSelector(reachedRank);
  // A theme without `unlocksAt` counts as unlocking at rank 0. With rank 3 reached, a theme for 2
  // is plain, one for 3 is open and marked as new, and one for 4 is locked and shows a star with
  // 4.
  const { unlocksAt = 0 } = theme;
  const isLocked = unlocksAt > reached;
  // The theme's code is the key of the text, and its own title is handed over as the default.
  const title = t(theme.theme, theme.title ?? '');
  return (
    <Pressable
      role="button"
      aria-label={spokenChoice(t, title, unlocksAt, reached, isChosen)}
      disabled={isLocked}
      onPress={onPress}
      style={styles.box}
    >
      <View aria-hidden>
        <ProfileAssetThumbnail theme={theme} asset={asset} size={TILE} light={colors.light} />
        {isChosen && <ChosenMark />}
        {unlocksAt === reached && <NewMark />}
        {isLocked && (
          <Veil style={styles.veil}>
            <View style={styles.disc}>
              <RenderIcon name="lock" size={TILE * 0.28} color={baseColors.teal} />
            </View>
            <RankStar rank={unlocksAt} size={rel(44)} style={styles.star} />
          </Veil>
        )}
      </View>
      <B numberOfLines={2} style={[styles.label, { color: colors.tx }]}>
        {title}
      </B>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { width: TILE },
  label: { marginVertical: rel(6), fontSize: Math.max(12, rel(15)), textAlign: 'center' },
  veil: { backgroundColor: 'rgba(217, 217, 217, 0.9)' },
  disc: {
    width: TILE * 0.6,
    height: TILE * 0.6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    backgroundColor: 'white',
  },
  star: { position: 'absolute', right: rel(2), bottom: rel(4) },
});
