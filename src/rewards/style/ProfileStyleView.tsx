/*
 * Shows the profile with the style being chosen, above rows of tiles for whole themes, frames,
 * colours and backgrounds. A tap changes only the state of this screen, from which the background,
 * the header and the colours are drawn at once. The profile itself changes when the viewer saves.
 * Until then the stored style stays as it is, and the comparison with it tells whether there is
 * something to save.
 */
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { updateProfile } from '@/settings/state/updateProfile';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { integer } from '@/core/values/numbers';
import { AccountUserView } from '@/friends/parts/AccountUserView';
import { useProfileColors } from '@/friends/parts/withColors';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { H2 } from '@/ui/text/textStyles';
import { makeGetThemes } from '@/ui/user/makeGetThemes';
import { readProfileStyle } from '@/ui/user/profileTheme';
import { UserBackgroundImage } from '@/ui/user/UserBackgroundImage';
import type { ThemeAsset } from '../parts/ProfileAssetThumbnail';
import { RuledHeading, Sheet, TileGrid } from '../parts/tiles';
import { StyleChoice } from './StyleChoice';

/**
 * A style is a list of three themes: one for the frame, one for the colours and one for the
 * background. These are their positions.
 */
const ALL_SLOTS = [0, 1, 2];

const getThemes = makeGetThemes();

/** The screen to choose the look of the profile. Each choice shows at once. */
export function ProfileStyleView() {
  const t = useTexts('settings.style');
  const dispatch = useDispatch();
  const user = useAppSelector(currentUser);
  const themes = useAppSelector((state) => getThemes(state, user));
  // Sorts a copy, because `sort` would reorder the selector's own list. Themes without `unlocksAt`
  // come first, together with those at 0.
  const byRank = useMemo(
    () => [...themes].sort((one, other) => (one.unlocksAt ?? 0) - (other.unlocksAt ?? 0)),
    [themes],
  );

  // As text, because two lists with the same content aren't equal.
  const saved = JSON.stringify(readProfileStyle(user?.profileStyle) ?? []);
  // Null means that the viewer has chosen nothing since the last save, so the stored style counts.
  const [unsaved, setUnsaved] = useState<string | null>(null);
  const chosen = unsaved ?? saved;
  // Has a number for each of the three positions, whatever was stored. A style of [4,2] becomes
  // [4,2,0], and without a style it is [0,0,0].
  const selection = ALL_SLOTS.map((slot) => integer(readProfileStyle(chosen)?.[slot]) || 0);
  const colors = useProfileColors({ jury: user?.jury, profileStyle: selection });

  // Puts the theme into the given positions and keeps the others. From [4,2,0], colour scheme 7
  // leads to [4,7,0], but theme 7 in the first row to [7,7,7].
  function choose(slots: number[], theme: number) {
    const next = selection.map((before, slot) => (slots.includes(slot) ? theme : before));
    setUnsaved(JSON.stringify(next));
  }

  // If saving fails, the choice stays unsaved, so the viewer still sees it and can save again.
  async function save() {
    const isSaved = await dispatch(updateProfile({ profileStyle: chosen }));
    // If the viewer has chosen another style while this one was being saved, keep that choice.
    if (isSaved) setUnsaved((now) => (now === chosen ? null : now));
  }

  // Each row names the picture to show of a theme, and the positions that a tap fills. The asset
  // is also the row's React key, so no two rows may share one.
  const rows: [title: string, asset: ThemeAsset, slots: number[]][] = [
    [t('theme', 'Tema'), 'th', ALL_SLOTS],
    [t('frames', 'Ramar'), 'fr', [0]],
    [t('colors', 'Färgschema'), 'col', [1]],
    [t('backgrounds', 'Bakgrundsbilder'), 'bgt', [2]],
  ];

  // A tile is marked only if its theme fills all positions of its row. With [7,7,0], theme 7 is
  // marked among the frames and the colours, but no tile in the first row is.
  return (
    <View style={[styles.screen, { backgroundColor: colors.main }]}>
      <UserBackgroundImage user={user} profileStyle={selection} />
      <AccountUserView
        editing
        profileStyle={selection}
        dirty={chosen !== saved}
        save={() => void save()}
      />
      <Sheet colors={colors}>
        <ScrollView contentContainerStyle={styles.rows}>
          <H2 role="heading" style={[styles.title, { color: colors.tx }]}>
            {t('edit_profile', 'Redigera profilsida')}
          </H2>
          {rows.map(([title, asset, slots]) => (
            <View key={asset}>
              <RuledHeading colors={colors}>{title}</RuledHeading>
              <TileGrid name={title} hasNames>
                {byRank.map((theme) => (
                  <StyleChoice
                    key={theme.theme}
                    theme={theme}
                    asset={asset}
                    colors={colors}
                    isChosen={slots.every((slot) => selection[slot] === integer(theme.theme))}
                    onPress={() => choose(slots, integer(theme.theme))}
                  />
                ))}
              </TileGrid>
            </View>
          ))}
        </ScrollView>
      </Sheet>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, ...toTheEdge },
  rows: { paddingBottom: rel(60) },
  title: { marginTop: rel(6), fontSize: rel(24) },
});
