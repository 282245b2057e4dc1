import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { rel, width } from '@/core/deviceMetrics';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isSequential } from '@/core/values/collections';
import { range } from '@/core/values/numbers';
import { useSeasonTexts } from '@/lineup/parts/useSeasonTexts';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import type { UserPredictions } from '../state/records';
import { getPredictedCompetition, getUserResult, withMarks } from '../state/selectors';
import { slotCodes, slotGroups } from '../state/slots';
import { lineLimits } from './lineLimits';
import { outcomes } from './outcomes';
import { PredictionItem } from './PredictionItem';
import { slotOf } from './slotOf';

interface Props {
  /** The competition on air, unless given. */
  cid?: number;
  /** The signed-in viewer, unless given. */
  userId?: string;
  /** Wins over `userId`, unless `me` is set. */
  friendId?: string;
  me?: boolean;
  /** Another viewer's profile statistics: a prediction there goes before the stored one. */
  data?: { predictions?: UserPredictions };
  /** `tx` colours the numbers of the places. */
  colors?: { tx?: string };
  /** The padding of what holds the line. */
  parentPadd?: number;
  /** Every square, in rows, and no stacks. */
  multiline?: boolean;
}

const ROW = 6;
const MOST_NUMBERED = 12;

function shownPrediction(state: RootState, cid: number, { me, friendId, userId, data }: Props) {
  const own = currentUser(state)?.userId;
  const shown = (me ? undefined : friendId) ?? userId ?? own;
  const given = shown !== own && data?.predictions?.[cid];
  return given ? withMarks(given, state.lineup.entries) : getUserResult(state, cid, shown);
}

/** One viewer's prediction of one competition as small squares, grouped by outcome. */
export const PredictionLine = memo(function PredictionLine(props: Props) {
  const { colors, parentPadd = 16, multiline } = props;
  const cid = useAppSelector(({ app }) => props.cid ?? app.state.current.competitionNr ?? 0);
  const competition = useAppSelector((state) => getPredictedCompetition(state, cid));
  const prediction = useAppSelector((state) => shownPrediction(state, cid, props));
  if (!competition?.predictionsAvailable) return null;

  const side = (width - rel(4.5 * rel(16)) - rel(4.5 * parentPadd)) / ROW;
  const isOrdered = isSequential(competition.positions);
  const codes = slotCodes(competition);

  const square = (place: number, hiddenExtra = 0) => (
    <PredictionItem
      {...slotOf(competition, prediction, place)}
      {...{ side, hiddenExtra }}
      isMini
      dontAnimate
    />
  );
  const squares = (places: number[], limit = places.length) =>
    places.slice(0, limit).map((place, index) => {
      const hidden = index === limit - 1 ? places.slice(limit) : [];
      return (
        <View key={place}>
          {hidden.slice(0, 2).map((beneath, depth) => (
            <View key={beneath} aria-hidden style={[styles.beneath, turns[depth]]}>
              <PredictionItem
                side={side}
                selected={slotOf(competition, prediction, beneath).selected}
                isMini
                dontAnimate
              />
            </View>
          ))}
          {square(place, hidden.length)}
          {isOrdered && (
            <B style={[styles.number, !!colors?.tx && { color: colors.tx }]}>{place}</B>
          )}
        </View>
      );
    });

  if (isOrdered) {
    const shown = squares(range(1, codes.length), multiline ? undefined : MOST_NUMBERED);
    return <View style={[styles.line, styles.numbered]}>{shown}</View>;
  }

  const groups = slotGroups(codes);
  const limits = multiline ? undefined : lineLimits(groups.map(({ places }) => places.length));
  const blocks = limits
    ? groups
    : range(0, codes.length - 1, ROW).flatMap((start) =>
        slotGroups(codes.slice(start, start + ROW), start + 1),
      );
  return (
    <View style={[styles.line, !limits && styles.wrapped]}>
      {blocks.map(({ code, places }, index) => (
        <Block
          key={places[0]}
          code={code}
          isNarrow={places.length === 1}
          seasonId={competition.seasonId}
        >
          {squares(places, limits?.[index])}
        </Block>
      ))}
    </View>
  );
});

interface BlockProps {
  code: number;
  seasonId: number;
  /** Of one square. */
  isNarrow: boolean;
  children: ReactNode;
}

/** Squares of one outcome, over its bar. */
function Block({ code, seasonId, isNarrow, children }: BlockProps) {
  const t = useSeasonTexts(seasonId);
  const outcome = outcomes[code];
  return (
    <View style={styles.block}>
      {children}
      {outcome && (
        <View style={[styles.bar, { backgroundColor: outcome.color }]}>
          <B extra white numberOfLines={1} style={[styles.label, isNarrow && styles.narrow]}>
            {t(`pred_result_${code}_short`, outcome.label).toUpperCase()}
          </B>
        </View>
      )}
    </View>
  );
}

const turns = ['10deg', '-10deg'].map((rotate) => ({ transform: [{ rotate }] }));

const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'center', gap: rel(16) },
  wrapped: { flexWrap: 'wrap', justifyContent: 'flex-start' },
  numbered: { flexWrap: 'wrap', gap: rel(10) },
  number: { textAlign: 'center', fontSize: rel(14), lineHeight: rel(20), color: baseColors.black },
  beneath: { position: 'absolute' },
  block: { flexDirection: 'row', gap: rel(16), paddingBottom: rel(22) },
  // Out of the flow, so that a long label doesn't widen its block.
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: rel(14),
    borderRadius: 99,
    justifyContent: 'center',
  },
  narrow: { fontSize: rel(10) },
  label: { fontSize: rel(12), lineHeight: rel(14), textAlign: 'center' },
});
