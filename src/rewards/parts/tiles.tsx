import { Children, useDeferredValue, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import type { Texts } from '@/core/texts/texts';
import { Band } from '@/friends/parts/Band';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { B } from '@/ui/text/textStyles';

/** Parts that the style screen and the avatar editor share. */

export const TILE = Math.floor((width - rel(40)) / 3 - rel(10));
export const TILE_RADIUS = rel(20);
/** The height of a name below a tile. */
export const TILE_NAME = rel(30);

/** The lower part of the screen, with the tiles. Its round upper edge lies over the header. */
export const Sheet = ({ colors, children }: { colors: ProfileColors; children: ReactNode }) => (
  <>
    <Band color={colors.main} />
    <View style={[styles.sheet, { backgroundColor: colors.main }]}>{children}</View>
  </>
);

/** A heading in the middle of a thin line. */
export function RuledHeading({ colors, children }: { colors: ProfileColors; children: string }) {
  const rule = <View style={[styles.rule, { backgroundColor: colors.tx }]} />;
  return (
    <View style={styles.ruled}>
      {rule}
      <B semi role="heading" style={[styles.heading, { color: colors.tx }]}>
        {children}
      </B>
      {rule}
    </View>
  );
}

const AT_ONCE = 6;

interface GridProps {
  name: string;
  /** Whether each tile has its own name below it. */
  hasNames?: boolean;
  children: ReactNode;
}

/**
 * At first this draws only `AT_ONCE` tiles, so that the page opens quickly. It keeps the places of
 * the others, so that nothing moves.
 */
export function TileGrid({ name, hasNames = false, children }: GridProps) {
  const isWhole = useDeferredValue(true, false);
  const size = { width: TILE, height: TILE + (hasNames ? TILE_NAME : 0) };
  return (
    <View role="group" aria-label={name} style={styles.grid}>
      {Children.toArray(children).map((tile, place) =>
        isWhole || place < AT_ONCE ? tile : <View key={place} style={size} />,
      )}
    </View>
  );
}

export const ChosenMark = () => <View style={styles.chosen} />;

/** A mark in the corner of a tile that the viewer's current rank has unlocked. */
export const NewMark = () => (
  <CornerDisc>
    <View testID="rosette">
      <Picture source={require('@/assets/img/account/rosette.png')} style={styles.rosette} />
    </View>
  </CornerDisc>
);

export const CornerDisc = ({ children }: { children: ReactNode }) => (
  <View style={styles.disc}>{children}</View>
);

export const Veil = ({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[styles.veil, style]}>{children}</View>
);

/** What a screen reader says about a tile. `t` must have the texts of "settings.style". */
export function spokenChoice(
  t: Texts,
  name: string,
  rank: number,
  reached: number,
  isChosen: boolean,
) {
  if (rank > reached)
    return t('locked_choice', '{{name}}, låst till nivå {{rank}}', { name, rank });
  return isChosen ? t('chosen_choice', '{{name}}, vald', { name }) : name;
}

const styles = StyleSheet.create({
  sheet: { flex: 1, paddingTop: rel(6) },
  ruled: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(12),
    marginHorizontal: rel(25),
    marginTop: rel(16),
    marginBottom: rel(12),
  },
  rule: { flex: 1, height: 1 },
  heading: { fontSize: rel(18) },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: rel(10),
    alignSelf: 'center',
    width: 3 * TILE + 2 * rel(10) + 1,
  },
  chosen: {
    ...StyleSheet.absoluteFill,
    borderWidth: rel(6),
    borderRadius: TILE_RADIUS,
    borderColor: baseColors.teal,
  },
  disc: {
    position: 'absolute',
    top: rel(9),
    right: rel(9),
    width: rel(24),
    height: rel(24),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    backgroundColor: 'white',
  },
  rosette: { width: rel(19), height: rel(19) },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: TILE_RADIUS,
  },
});
