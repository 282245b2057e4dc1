/*
 * Draws the card that lists what a rank unlocks, either closed, as one line to press, or open,
 * with rows for its rewards. The card holds no state of its own: whether the caller passes `open`
 * decides which form is drawn. In the open form each reward is turned into rows by its kind, and
 * themes and avatar items are looked up in the store by their id. The rows share one picture frame
 * and one label style, so that they line up whatever they show.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Picture } from '@/ui/pictures/Picture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { themeNumbered } from '@/ui/user/themeNumbered';
import { AvatarDrawing } from '../parts/AvatarDrawing';
import { ProfileAssetThumbnail, type ThemeAsset } from '../parts/ProfileAssetThumbnail';
import { avatarParts, itemWithId } from '../state/avatar/avatarSelectors';
import type { Reward } from '../state/pulseSlice';

/**
 * The frame in `styles.picture` and the drawings inside it both take this size, so they stay equal
 * if it changes.
 */
const PICTURE = rel(60);
const RADIUS = 10;

export const Card = ({ headline, children }: { headline: string; children: ReactNode }) => (
  <View role="group" aria-label={headline} style={styles.card}>
    <B role="heading" style={styles.headline}>
      {headline}
    </B>
    <View style={styles.divider} />
    {children}
  </View>
);

const Row = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.row}>
    <View style={styles.picture}>{children}</View>
    <B semi numberOfLines={2} style={styles.label}>
      {label}
    </B>
  </View>
);

/**
 * One theme reward becomes four rows, one for each asset of the theme. As a component of its own,
 * it runs its hooks only for theme rewards.
 */
function ThemeRows({ id }: Pick<Reward, 'id'>) {
  const t = useTexts('profile.about_rank');
  const theme = useAppSelector(({ pulse }) => themeNumbered(pulse.themes.themes, id));
  // While the store has no theme with this id, the reward adds no rows, but the card and its other
  // rows stay.
  if (!theme) return null;
  const rows: [ThemeAsset, string][] = [
    ['th', t('new_theme', 'Nytt tema')],
    ['fr', t('new_frame', 'Ny ram')],
    ['col', t('new_color', 'Nytt färgschema')],
    ['bgt', t('new_background', 'Ny bakgrund')],
  ];
  return rows.map(([asset, label]) => (
    <Row key={asset} label={label}>
      <ProfileAssetThumbnail
        theme={theme}
        asset={asset}
        size={PICTURE}
        light={baseColors.lightgray}
        radius={RADIUS}
      />
    </Row>
  ));
}

function RewardRows({ reward: { t: kind, id } }: { reward: Reward }) {
  const t = useTexts('profile.about_rank');
  // Hooks must run in the same order on each render, so this one comes before the returns below
  // and runs for every kind. It looks something up only for an avatar.
  const item = useAppSelector((state) =>
    kind === 'avatar' ? itemWithId(avatarParts(state), id) : null,
  );
  if (kind === 'theme') return <ThemeRows id={id} />;
  // An item that isn't found still gets its row: the dummy is then drawn with an empty `worn`.
  if (kind === 'avatar') {
    return (
      <Row label={t('new_outfit', 'Ny avataroutfit')}>
        <AvatarDrawing onDummy isBrief worn={item ? [{ item }] : []} size={PICTURE} />
      </Row>
    );
  }
  // Kinds other than theme, avatar and quiz all end up with the gizmo text.
  const label =
    kind === 'quiz'
      ? t('reward_quiz', 'Quiz - frågeskrivare')
      : t('reward_gizmo', 'Du har fått en ny pryl, vad kan de vara?');
  return (
    <Row label={label}>
      <Picture source={require('@/assets/img/account/rosette_gold.png')} style={styles.badge} />
    </Row>
  );
}

interface Props {
  headline: string;
  rewards: Reward[];
  /** Called when the viewer opens the card. Without it, the card is open already. */
  open?: () => void;
}

/** What a rank unlocks. */
export function RewardCard({ headline, rewards, open }: Props) {
  // Without rewards there is no card at all, not even the closed line.
  if (!rewards.length) return null;
  // Pressing only calls `open`. The rows appear once the caller renders the card again without it.
  if (open) {
    return (
      <Pressable
        role="button"
        aria-expanded={false}
        onPress={open}
        style={[styles.card, styles.row]}
      >
        <B style={[styles.headline, styles.wide]}>{headline}</B>
        <RenderIcon name="arrow-down" size={rel(16)} />
      </Pressable>
    );
  }
  // The key is the place in the list, because ids are looked up by kind: a theme and an avatar
  // item could have the same one.
  return (
    <Card headline={headline}>
      {rewards.map((reward, place) => (
        <RewardRows key={place} reward={reward} />
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: rel(10), padding: rel(18), borderRadius: rel(20), backgroundColor: 'white' },
  headline: { fontSize: rel(20), color: baseColors.black },
  wide: { flex: 1 },
  divider: { height: 1, backgroundColor: baseColors.lightgray },
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(14) },
  picture: {
    width: PICTURE,
    height: PICTURE,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: RADIUS,
    backgroundColor: baseColors.white,
  },
  badge: { width: rel(40), height: rel(40) },
  label: { flex: 1, fontSize: rel(17), color: baseColors.black },
});
