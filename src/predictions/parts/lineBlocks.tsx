import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { useSeasonTexts } from '@/lineup/parts/useSeasonTexts';
import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import type { MarkedPrediction } from '../state/records';
import { ROW } from './lineLimits';
import { outcomes } from './outcomes';
import { PredictionItem } from './PredictionItem';
import { slotOf } from './slotOf';

/* The parts of `PredictionLine` and `SimplePredictionLine`. */

export const MOST_NUMBERED = 12;

export const squareSide = (parentPadd: number, inRow = ROW): number =>
  (width - rel(4.5 * rel(16)) - rel(4.5 * parentPadd)) / inRow;

const TURNS = ['10deg', '-10deg'];

/** Like cards in a hand: turned about a point that lies one square's width below the middle. */
const fanned = (side: number, rotate: string) => ({
  transform: [{ translateY: side }, { rotate }, { translateY: -side }],
});

interface SquaresProps {
  competition: Pick<CompetitionDetails, 'entries'>;
  prediction: MarkedPrediction;
  side: number;
  places: number[];
  /** How many squares to draw side by side. Further songs lie as a stack under the last one. */
  limit?: number;
  isNumbered?: boolean;
  numberColor?: string;
}

export function Squares(props: SquaresProps) {
  const { competition, prediction, side, places, limit = places.length, numberColor } = props;
  const mini = { side, isMini: true, dontAnimate: true };
  return places.slice(0, limit).map((place, index) => {
    const hidden = index === limit - 1 ? places.slice(limit) : [];
    return (
      <View key={place}>
        {hidden.slice(0, 2).map((beneath, depth) => (
          <View key={beneath} aria-hidden style={[styles.beneath, fanned(side, TURNS[depth])]}>
            <PredictionItem
              {...mini}
              selected={slotOf(competition, prediction, beneath).selected}
            />
          </View>
        ))}
        <PredictionItem
          {...mini}
          {...slotOf(competition, prediction, place)}
          hiddenExtra={hidden.length}
        />
        {props.isNumbered && (
          <B style={[styles.number, !!numberColor && { color: numberColor }]}>{place}</B>
        )}
      </View>
    );
  });
}

interface BlockProps {
  code: number;
  seasonId: number;
  /** The block has only one square, so its label must be smaller. */
  isNarrow: boolean;
  gap?: number;
  children: ReactNode;
}

/** Squares with the same outcome, above a coloured bar. */
export function Block({ code, seasonId, isNarrow, gap = rel(16), children }: BlockProps) {
  const t = useSeasonTexts(seasonId);
  const outcome = outcomes[code];
  return (
    <View testID="outcome-block" style={[styles.block, { gap }]}>
      {outcome && (
        <View style={[styles.bar, { backgroundColor: outcome.color }]}>
          <B extra white numberOfLines={1} style={[styles.label, isNarrow && styles.narrow]}>
            {t(`pred_result_${code}_short`, outcome.label).toUpperCase()}
          </B>
        </View>
      )}
      {children}
    </View>
  );
}

/** The height of the bar. It leaves some space around the label, also on a narrow screen. */
const BAR = rel(12) + 6;

const styles = StyleSheet.create({
  number: { textAlign: 'center', fontSize: rel(14), lineHeight: rel(20), color: baseColors.black },
  beneath: { position: 'absolute' },
  block: { flexDirection: 'row', paddingBottom: rel(8) + BAR },
  // Absolute, so that a long label doesn't make its block wider.
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: BAR,
    borderRadius: 99,
    justifyContent: 'center',
  },
  narrow: { fontSize: rel(10) },
  label: { fontSize: rel(12), lineHeight: BAR, textAlign: 'center' },
});
