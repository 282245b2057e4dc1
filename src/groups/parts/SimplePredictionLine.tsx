/*
 * Draws one prediction as small squares, with the marks of its result or, if there are none, with
 * the picks. The competition and the marks come from the store, and nothing shows without a
 * competition. Positions that run in sequence become one run of numbered squares; otherwise the
 * squares stand in blocks by slot code. `multiline` lets them wrap, while a single line puts a
 * limit on them.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isSequential } from '@/core/values/collections';
import { integer, range } from '@/core/values/numbers';
import { Block, MOST_NUMBERED, Squares, squareSide } from '@/predictions/parts/lineBlocks';
import { lineLimits, ROW } from '@/predictions/parts/lineLimits';
import { isNumeral, type Places, type StoredResult } from '@/predictions/state/records';
import { getPredictedCompetition, populatePredicton } from '@/predictions/state/selectors';
import { placesOf, slotCodes, slotGroups } from '@/predictions/state/slots';

interface Props {
  /** By default the competition on air. */
  cid?: number | string;
  /**
   * A prediction from a group's table or chat. If it has a result, that is shown instead of the
   * picks.
   */
  prediction?: { result?: StoredResult; prediction?: Places };
  parentPadd?: number;
  /** Shows every square, in several rows. Otherwise some may lie in a stack under another one. */
  multiline?: boolean;
  /** With `multiline`, centres the squares if there are only a few. No caller passes it today. */
  isChat?: boolean;
}

const GAP = rel(10);

/** Somebody's prediction as small squares. */
export const SimplePredictionLine = memo(function SimplePredictionLine(props: Props) {
  const { prediction: { result, prediction: picks = {} } = {}, parentPadd = 16, multiline } = props;
  const cid = useAppSelector(({ app }) => integer(props.cid ?? app.state.current.competitionNr));
  const competition = useAppSelector((state) => getPredictedCompetition(state, cid));
  // Stays the same object until `cid` or `result` changes, so the selector below doesn't get a new
  // argument at each drawing.
  const scored = useMemo(() => ({ cid, result }), [cid, result]);
  const marks = useAppSelector((state) => populatePredicton(state, scored).result);
  if (!competition) return null;

  // `Object.entries` gives whole-number keys in ascending order, so `{ 2: 'b', 1: 'a' }` becomes
  // a, b. Keys that are no numerals are dropped.
  const inOrder = Object.entries(picks).filter(([place]) => isNumeral(place));
  const prediction = marks?.length
    ? { result: marks }
    : { ...placesOf(inOrder.map(([, pick]) => pick)), result: [] };
  const codes = slotCodes(competition);
  const isOrdered = isSequential(competition.positions);
  const side = squareSide(parentPadd, isOrdered && multiline ? ROW - 1 : ROW);
  const line = { competition, prediction, side };
  // `blocks` matters only for a chat with `multiline`: fewer than `ROW` stay centred. Numbered
  // squares are counted singly, the others by block.
  const flow = (blocks: number) => [
    styles.line,
    multiline && styles.wrapped,
    multiline && !(props.isChat && blocks < ROW) && styles.fromLeft,
  ];

  if (isOrdered) {
    const limit = multiline ? undefined : MOST_NUMBERED;
    return (
      <View style={[flow(codes.length), styles.wrapped]}>
        <Squares {...line} places={range(1, codes.length)} limit={limit} isNumbered />
      </View>
    );
  }

  const groups = slotGroups(codes);
  // With the empty list each `limits[index]` is undefined, so `multiline` sets no limit. The list
  // is still truthy and passes the check below, which draws nothing if `lineLimits` gives no
  // answer.
  const limits = multiline ? [] : lineLimits(groups.map(({ places }) => places.length));
  if (!limits) return null;
  // Cuts a long group into rows that keep its code. If `ROW` were 5, twelve places would be cut at
  // 0, 5 and 10 into blocks of 5, 5 and 2.
  const blocks = multiline
    ? groups.flatMap(({ code, places }) =>
        range(0, places.length - 1, ROW).map((at) => ({
          code,
          places: places.slice(at, at + ROW),
        })),
      )
    : groups;
  return (
    <View style={flow(blocks.length)}>
      {blocks.map(({ code, places }, index) => (
        <Block
          key={places[0]}
          code={code}
          seasonId={competition.seasonId}
          isNarrow={places.length === 1}
          gap={GAP}
        >
          <Squares {...line} places={places} limit={limits[index]} />
        </Block>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: GAP,
    marginHorizontal: rel(rel(16)),
    marginBottom: GAP,
  },
  wrapped: { flexWrap: 'wrap' },
  fromLeft: { justifyContent: 'flex-start' },
});
