/*
 * Shows `List` with thousands of rows, in columns, and as a conversation that starts at its end.
 * The rows are generated from consecutive numbers, and that number decides key, text, kind and
 * colour, so a row stays the same when others are added around it. A `Stage` puts buttons above
 * each list, which scroll it, add rows or hide it.
 */
import { useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '../controls/Button';
import { baseColors, themes } from '../colorStyles';
import { Pressable } from '../controls/Pressable';
import { List, useRowState, type ListHandle } from '../list/List';
import { Footnote, H3, H4, P } from '../text/textStyles';
import { useTimeout } from '../useTimeout';
import { called } from './calls';
import type { Piece } from './Piece';

interface Line {
  number: number;
  text: string;
}

const WORDS = 'Ge ditt hjärta till låten som du vill höra igen i finalen på lördag. ';

/**
 * Makes `count` rows with consecutive numbers, beginning with `from`.
 */
const lines = (from: number, count: number): Line[] =>
  Array.from({ length: count }, (_, step) => {
    const number = from + step;
    // Repeats the sentence one to three times, so that row heights differ. Row 100 gives 700 % 3 =
    // 1 and two sentences, row 101 three, row 102 one. Numbers go below zero when enough rows are
    // added above, and without `Math.abs` the count could then be negative, for which `repeat`
    // throws.
    return { number, text: WORDS.repeat(1 + (Math.abs(number * 7) % 3)).trim() };
  });

/**
 * Taken from the number and not from the index, which would shift for every row when some are
 * added above.
 */
const keyOf = ({ number }: Line) => `${number}`;
/**
 * Decides the look, the kind and which rows stick, so the three agree. From 100, the headings are
 * 100, 125, 150 and so on.
 */
const isHeading = ({ number }: Line) => number % 25 === 0;
const kindOf = (line: Line) => (isHeading(line) ? 'heading' : 'text');

function TextRow({ line: { number, text } }: { line: Line }) {
  const [isMarked, setMarked] = useRowState(false);
  return (
    <Pressable
      role="listitem"
      aria-current={isMarked}
      onPress={() => setMarked(!isMarked)}
      style={[styles.row, isMarked && styles.marked]}
    >
      <H4 style={styles.left}>Rad {number}</H4>
      <P style={styles.left}>{text}</P>
    </Pressable>
  );
}

const drawText = (line: Line) => <TextRow line={line} />;

const drawLine = (line: Line) =>
  isHeading(line) ? (
    <View role="listitem" style={styles.heading}>
      <H4 white style={styles.left}>
        Från {line.number}
      </H4>
    </View>
  ) : (
    drawText(line)
  );

/**
 * The remainder runs from 0 to 6, so the tiles use themes 1 to 7 in turn: tile 6 gets theme 7, and
 * tile 7 theme 1. This holds for numbers from zero up.
 */
const drawTile = ({ number }: Line) => (
  <View role="listitem" style={[styles.tile, { backgroundColor: themes[1 + (number % 7)].main }]}>
    <H3 white>{number}</H3>
  </View>
);

interface StageProps {
  orders?: Record<string, () => void>;
  children: ReactNode;
}

/** A list with buttons above it. It can be hidden, like a screen that another one covers. */
function Stage({ orders, children }: StageProps) {
  const [isHidden, setHidden] = useState(false);
  // The last button is named after what it will do. Its key changes with the name, so React makes
  // a new button at each press.
  const all = { ...orders, [isHidden ? 'Visa' : 'Dölj']: () => setHidden(!isHidden) };
  return (
    <View style={styles.stage}>
      <View style={styles.orders}>
        {Object.entries(all).map(([name, order]) => (
          <Button key={name} type="slim" style={styles.order} onPress={order}>
            {name}
          </Button>
        ))}
      </View>
      <View style={[styles.window, isHidden && styles.hidden]}>{children}</View>
    </View>
  );
}

/**
 * Both ways to add count from the first row, so there must be at least one, and the numbers must
 * have no gaps. With 41 to 60, adding 20 above gives 21 to 40, and adding below gives 41 + 20 =
 * 61. They use the updater form, so rows added meanwhile aren't lost.
 */
function useLines(from: number, count: number) {
  const [rows, setRows] = useState(() => lines(from, count));
  return {
    rows,
    addAbove: (more: number) => setRows((old) => [...lines(old[0].number - more, more), ...old]),
    addBelow: () => setRows((old) => [...old, ...lines(old[0].number + old.length, 1)]),
  };
}

function LongList() {
  const list = useRef<ListHandle>(null);
  const { rows, addAbove } = useLines(100, 5000);
  return (
    <Stage
      orders={{
        Början: () => list.current?.scrollToStart(),
        // Scrolls by key, as made by `keyOf`, not by index. At the start row 2610 has index 2510,
        // and the key still finds it after rows were added above.
        Mitten: () => list.current?.scrollToRow('2610'),
        Slutet: () => list.current?.scrollToEnd(),
        'Nya ovanför': () => addAbove(3),
      }}
    >
      <List
        ref={list}
        name="list"
        rows={rows}
        keyOf={keyOf}
        kindOf={kindOf}
        sticks={isHeading}
        draw={drawLine}
        header={<H3 style={styles.edge}>Här börjar det</H3>}
        footer={<Footnote style={styles.edge}>Det var alla</Footnote>}
      />
    </Stage>
  );
}

/**
 * No kinds or sticky rows here, since every row is a tile. `onVisibleRows` notes the first and
 * last visible numbers, and `?.` covers a report without rows.
 */
function Grid() {
  const { rows } = useLines(1, 5000);
  return (
    <Stage>
      <List
        name="list"
        rows={rows}
        keyOf={keyOf}
        draw={drawTile}
        columns={4}
        padding={{ sides: 5, bottom: 40 }}
        onVisibleRows={(seen) => called(`${seen[0]?.number} till ${seen.at(-1)?.number}`)}
      />
    </Stage>
  );
}

function Conversation({ from, count, oldest }: Record<'from' | 'count' | 'oldest', number>) {
  const list = useRef<ListHandle>(null);
  const { rows, addAbove, addBelow } = useLines(from, count);
  // As with a service, the first rows come a little later than the list.
  const [hasCome, setCome] = useState(false);
  useTimeout(() => setCome(true), 200);
  // Acts like a service with a second's delay that has nothing older than `oldest`. Starting from
  // 41 with `oldest` 1, it adds 21 to 40, then 1 to 20, and then stops. `oldest` should be a whole
  // number of twenties below `from`, or the last batch goes past it.
  const fetchOlder = () => {
    if (rows[0].number <= oldest) return;
    called('onNearStart');
    setTimeout(() => addAbove(20), 1000);
  };
  return (
    <Stage orders={{ 'Ny rad': addBelow, Slutet: () => list.current?.scrollToEnd() }}>
      <List
        ref={list}
        name="list"
        startsAtEnd
        rows={hasCome ? rows : []}
        empty={<P style={styles.edge}>Inget har sagts än</P>}
        keyOf={keyOf}
        draw={drawText}
        onNearStart={fetchOlder}
      />
    </Stage>
  );
}

/**
 * The shared prefix lets `List` in the address show all of these. `List.short` already begins with
 * its oldest row, so it never fetches, and its two rows show a conversation that hardly fills the
 * window.
 */
export const listPieces: Piece[] = [
  { name: 'List.rows', draw: () => <LongList /> },
  { name: 'List.columns', draw: () => <Grid /> },
  { name: 'List.startsAtEnd', draw: () => <Conversation from={41} count={20} oldest={1} /> },
  { name: 'List.short', draw: () => <Conversation from={1} count={2} oldest={1} /> },
];

const styles = StyleSheet.create({
  stage: { width: 400, maxWidth: '100%', gap: 12 },
  orders: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  order: { backgroundColor: baseColors.lightgray },
  window: { height: 600, borderRadius: 8, overflow: 'hidden', backgroundColor: '#f3f5f8' },
  hidden: { display: 'none' },
  edge: { padding: 20 },
  heading: { paddingHorizontal: 12, paddingVertical: 8, backgroundColor: baseColors.black },
  row: { gap: 2, padding: 12, borderBottomWidth: 1, borderColor: '#dfe3ea' },
  marked: { backgroundColor: '#ffe9a8' },
  left: { textAlign: 'left' },
  tile: { aspectRatio: 1, margin: 5, borderRadius: 5, justifyContent: 'center' },
});
