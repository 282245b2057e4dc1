/*
 * Draws a box with up to three parts: the prediction for one competition, the two highscore
 * figures, and a notice that the prediction is hidden. The competition comes from the store, while
 * what concerns the person comes from `data`. Two early returns decide whether there is a box at
 * all, and the parts inside it rely on what those returns have ruled out.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { PredictionLine } from '@/predictions/parts/PredictionLine';
import { PredictionScoreBadge } from '@/predictions/parts/PredictionScoreBadge';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { block } from './blockStyles';
import type { ProfileStats } from './profileStats';
import { hasLine, lastPredicted } from './shownPrediction';

interface Props {
  data: ProfileStats;
  userId: string;
  me: boolean;
  colors: ProfileColors;
}

/**
 * Somebody's prediction for the competition that `lastPredicted` finds, and their place in the
 * highscore list. Viewers can hide both from others, but still see their own.
 */
export function PrevPrediction({ data, userId, me, colors }: Props) {
  // Both hooks stand above the early returns, because React needs the same hooks in the same order
  // at each render.
  const t = useTexts('profile.statistics');
  const competition = useAppSelector(lastPredicted);
  // The comparison is strict because `undefined` must pass: before the first results, the box
  // still appears, with the figures but without a prediction line.
  if (competition === false) return null;
  // A missing `predictionVisible` counts as hidden too. Since others stop here, the notice at the
  // end of the box needs no check of `me`: whoever gets that far with a hidden prediction is its
  // owner.
  if (!me && !data.predictionVisible) return <View style={styles.spacer} />;

  // Somebody without predictions or without a score gets these defaults, so the figures show 0
  // instead of staying empty. They replace `undefined`, but wouldn't replace null.
  const { badge = 13, position = 0, total = 0 } = data.predictions?.score ?? {};
  const label = [block.label, { color: colors.tx }];
  const number = [styles.number, { color: colors.dv }];
  // One element is used in two places: below the prediction line and above the notice. Each stands
  // inside the condition of its part, so no rule is left over when that part is missing.
  const rule = <View style={[styles.rule, { backgroundColor: colors.tx }]} />;

  return (
    <View
      testID="latest-prediction"
      style={[block.box, styles.box, { backgroundColor: colors.light }]}
    >
      {competition && hasLine(data.predictions, competition) && (
        <>
          <B role="heading" style={label}>
            {t('latest_prediction', 'Senaste tippning')}
          </B>
          <PredictionLine
            cid={competition.competition_id}
            friendId={userId}
            parentPadd={22}
            {...{ me, data, colors }}
          />
          {rule}
        </>
      )}
      <View style={styles.halves}>
        <View collapsable={false} style={styles.half}>
          <Text style={label}>
            {t('highscore', 'Topplista')} <B>{t('prediction', 'Tippning')}</B>
          </Text>
          <View style={styles.figure}>
            <PredictionScoreBadge badge={badge} style={styles.badge} />
            <B extra style={number}>
              {position}
            </B>
          </View>
        </View>
        <View collapsable={false} style={styles.half}>
          <B style={label}>{t('score', 'Poäng')}</B>
          <View style={styles.figure}>
            <RenderIcon name="star" size={rel(26)} color={baseColors.orange} />
            <B extra style={number}>
              {total}
            </B>
          </View>
        </View>
      </View>
      {!data.predictionVisible && (
        <>
          {rule}
          <Text style={[styles.hidden, { color: colors.tx }]}>
            {t('is_hidden', 'Din tippning är dold för andra användare')}
          </Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  spacer: { height: rel(10) },
  box: { gap: rel(14), marginBottom: rel(20), paddingVertical: rel(16) },
  rule: { width: '95%', height: 1, alignSelf: 'center', opacity: 0.2 },
  halves: { width: '90%', alignSelf: 'center', flexDirection: 'row' },
  half: { flex: 1, alignItems: 'center', gap: rel(4) },
  figure: { flexDirection: 'row', alignItems: 'center', gap: rel(8) },
  badge: { width: rel(34), height: rel(34) },
  number: { fontSize: rel(30), lineHeight: rel(38) },
  hidden: { fontSize: rel(16), textAlign: 'center', paddingHorizontal: rel(10) },
});
