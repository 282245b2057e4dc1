/*
 * Draws a bar that is filled according to the viewer's progress, with the points written over it.
 * `rankProgress` works out both the percentage and the label from the rank table in the store and
 * the given standing. The same content is then wrapped in one of two ways: as a plain picture, or
 * as a button that leads to the rewards. `big` goes before `me`, so the large form is never a
 * button.
 */
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import type { Rank } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Title } from '@/ui/text/FirstHeading';
import { B } from '@/ui/text/textStyles';
import { rankProgress } from '../state/ranks';
import { RankStar } from './RankStar';

interface Props {
  data?: Rank | null;
  /** On the viewer's own profile a tap opens the rewards. */
  me?: boolean;
  /** For the rewards screen: large, without the star, and no button. */
  big?: boolean;
}

/** How far a viewer is on the way to the next rank. */
export function PulseDisplay({ data, me = false, big = false }: Props) {
  const t = useTexts('profile.about_rank');
  const navigate = useNavigate();
  const table = useAppSelector(({ pulse }) => pulse.ranks.ranks);
  // Without data the viewer stands at rank 1 with no points, so the bar can be drawn before a
  // standing is known.
  const standing = data ?? { rank: 1, score: 0 };
  const { percent, label } = rankProgress(table, standing);
  const rank = standing.rank ?? 0;
  // The whole bar in words for a screen reader, and the title in the large form. With the default
  // texts, rank 3 begins with "Nivå 3, ", followed by the label and "poäng".
  const name = `${t('bar', 'Nivå {{rank}}', { rank })}, ${label} ${t('points', 'poäng')}`;

  const content = (
    <>
      {!big && <RankStar rank={rank} size={rel(47)} style={styles.star} />}
      <View style={[styles.track, big && styles.bigTrack]}>
        <View testID="rank-fill" style={[styles.fill, { width: `${percent}%` }]} />
        <B white style={[styles.label, big && styles.bigLabel]}>
          {label}
        </B>
      </View>
    </>
  );
  // `accessible` makes the star, the bar and the label a single element with one name, instead of
  // parts that are read one by one.
  if (big || !me) {
    return (
      <View accessible role="img" aria-label={name} style={big ? styles.bigHolder : styles.holder}>
        {big && <Title>{name}</Title>}
        {content}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      aria-label={name}
      onPress={() => navigate('/account/rewards')}
      style={styles.holder}
    >
      {content}
    </Pressable>
  );
}

/**
 * The star is rel(47) wide and starts rel(26) to the left of the holder, so about rel(21) of it
 * covers the track. It needs the `zIndex` because the track is drawn after it. The fill is
 * positioned absolutely, so it takes no room from the label, which comes later and lies on top.
 */
const styles = StyleSheet.create({
  holder: { width: rel(154), height: rel(40), justifyContent: 'center', marginLeft: rel(20) },
  bigHolder: { width: '90%', maxWidth: rel(390) },
  track: {
    height: rel(24),
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: rel(8),
    backgroundColor: baseColors.black,
  },
  bigTrack: { height: rel(40), backgroundColor: '#2A2F57' },
  fill: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    borderRadius: rel(8),
    backgroundColor: baseColors.green,
  },
  label: { fontSize: rel(15), textAlign: 'center' },
  bigLabel: { fontSize: rel(20) },
  star: { position: 'absolute', left: -rel(26), top: -rel(6), zIndex: 1 },
});
