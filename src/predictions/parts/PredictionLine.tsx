import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { rel } from '@/core/deviceMetrics';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isSequential } from '@/core/values/collections';
import { range } from '@/core/values/numbers';
import type { UserPredictions } from '../state/records';
import { getPredictedCompetition, getUserResult, withMarks } from '../state/selectors';
import { slotCodes, slotGroups } from '../state/slots';
import { Block, MOST_NUMBERED, Squares, squareSide } from './lineBlocks';
import { lineLimits, ROW } from './lineLimits';

interface Props {
  /** By default, the current competition. */
  cid?: number;
  /** By default, the signed-in viewer. */
  userId?: string;
  /** Replaces `userId`, unless `me` is set. */
  friendId?: string;
  me?: boolean;
  /** The profile statistics of another viewer. A prediction in there replaces the stored one. */
  data?: { predictions?: UserPredictions };
  /** `tx` is the colour of the numbers below the squares, if the places are numbered. */
  colors?: { tx?: string };
  /** The padding of the parent. The larger it is, the smaller are the squares. */
  parentPadd?: number;
  /**
   * Draws a square for every place, in several rows. By default, those that don't fit are drawn as
   * a stack.
   */
  multiline?: boolean;
}

function shownPrediction(state: RootState, cid: number, { me, friendId, userId, data }: Props) {
  const own = currentUser(state)?.userId;
  const shown = (me ? undefined : friendId) ?? userId ?? own;
  const given = shown !== own && data?.predictions?.[cid];
  return given ? withMarks(given, state.lineup.entries) : getUserResult(state, cid, shown);
}

/**
 * A viewer's prediction of a competition as small squares. They are grouped by what their places
 * lead to, such as the final. In the final itself, they are numbered.
 */
export const PredictionLine = memo(function PredictionLine(props: Props) {
  const { colors, parentPadd = 16, multiline } = props;
  const cid = useAppSelector(({ app }) => props.cid ?? app.state.current.competitionNr ?? 0);
  const competition = useAppSelector((state) => getPredictedCompetition(state, cid));
  const prediction = useAppSelector((state) => shownPrediction(state, cid, props));
  if (!competition?.predictionsAvailable) return null;

  const line = { competition, prediction, side: squareSide(parentPadd) };
  const codes = slotCodes(competition);

  if (isSequential(competition.positions)) {
    const limit = multiline ? undefined : MOST_NUMBERED;
    return (
      <View style={[styles.line, styles.numbered, multiline && styles.wrapped]}>
        <Squares
          {...line}
          places={range(1, codes.length)}
          limit={limit}
          isNumbered
          numberColor={colors?.tx}
        />
      </View>
    );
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
          <Squares {...line} places={places} limit={limits?.[index]} />
        </Block>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'center', gap: rel(16) },
  wrapped: { flexWrap: 'wrap', justifyContent: 'flex-start' },
  numbered: { flexWrap: 'wrap', gap: rel(10) },
});
