/*
 * Draws the kit's pieces and those passed in as named sections on one scrolling page, filtered by
 * the start options. A bar above them shows the current path and the latest handler call that an
 * example noted. That line listens to `calls` by itself, so a call doesn't redraw the samples.
 */
import { useReducer, useSyncExternalStore } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useLocation } from 'react-router';

import { useAppSelector } from '@/core/store/useAppSelector';
import { startOptions } from '@/device/system/startOptions';
import { Button } from '../controls/Button';
import { baseColors } from '../colorStyles';
import { Footnote, H3 } from '../text/textStyles';
import { calls } from './calls';
import { Case } from './Case';
import type { Piece } from './Piece';
import { kitPieces } from './kitPieces';

/**
 * Undefined comes first and stands for a piece drawn without a group, which is not the same
 * argument as group 0.
 */
const GROUPS = [undefined, 0, 1, 2, 3, 4, 5, 6, 7];

/**
 * The dot keeps the match to whole names: `List` finds `List.rows`, but would not find a piece
 * named `Listing`. Without a wanted name, every piece shows.
 */
const isWanted = ({ name }: Piece) =>
  !startOptions.gallery ||
  name === startOptions.gallery ||
  name.startsWith(`${startOptions.gallery}.`);

function LastCall() {
  // `calls.last` returns a string, which compares by value, so React sees a change only when the
  // text differs. The count in it makes a repeated call differ too: "slim (1)", then "slim (2)".
  const call = useSyncExternalStore(calls.watch, calls.last);
  const { pathname } = useLocation();
  return <Footnote style={styles.call}>{[pathname, call].filter(Boolean).join(' · ')}</Footnote>;
}

/**
 * `draw` is called as a plain function, not rendered as a component. A hook used directly in it
 * would belong to `Samples`, so pieces with state return a component of their own.
 */
function Samples({ piece: { name, draw, inGroups, isDark } }: { piece: Piece }) {
  return (
    <View role="region" aria-label={name} style={[styles.section, isDark && styles.dark]}>
      <H3 role="heading" white={isDark} style={styles.name}>
        {name}
      </H3>
      <View style={styles.samples}>
        {inGroups
          ? GROUPS.map((jury) => (
              <Case key={`${jury}`} name={jury === undefined ? 'Utan grupp' : `Grupp ${jury}`}>
                {draw(jury)}
              </Case>
            ))
          : draw()}
      </View>
    </View>
  );
}

/**
 * Shows the pieces of the kit, and then those in `pieces`. If the address names a piece, as in
 * `/?gallery=AvatarImage`, only that one and its variants show, such as `AvatarImage.me`.
 */
export function Gallery({ pieces }: { pieces: Piece[] }) {
  // Only an explicit false for `langInitialized` counts as loading; undefined lets the gallery
  // show.
  const isLoading = useAppSelector(({ life }) => life.appLoading || life.langInitialized === false);
  // The count is never read. Changing it renders the gallery again and calls each shown `draw`
  // anew, while the keys stay the same, so the samples keep their own state.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  if (isLoading) return null;
  return (
    <View style={styles.page}>
      <View style={styles.bar}>
        <LastCall />
        <Button type="slim" style={styles.redraw} onPress={redraw}>
          Rita om
        </Button>
      </View>
      <ScrollView contentContainerStyle={styles.sections}>
        {[...kitPieces, ...pieces].filter(isWanted).map((piece) => (
          <Samples key={piece.name} piece={piece} />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#dfe3ea' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingVertical: 8,
    backgroundColor: 'white',
  },
  call: { flexShrink: 1, textAlign: 'left' },
  redraw: { backgroundColor: baseColors.lightgray },
  sections: { gap: 12, padding: 12 },
  section: { gap: 16, padding: 16, borderRadius: 12, backgroundColor: 'white' },
  dark: { backgroundColor: baseColors.black },
  name: { textAlign: 'left', fontFamily: 'Kanto-Bold' },
  samples: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 16 },
});
