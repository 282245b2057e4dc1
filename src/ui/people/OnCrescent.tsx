import { StyleSheet, View, type ViewProps } from 'react-native';

export interface CrescentMeasures {
  size: number;
  /** The width of the coloured edge. */
  ring: number;
  /** How far the coloured disc behind the circle shows below it. */
  drop: number;
}

type Props = CrescentMeasures & ViewProps & { color: string };

/** A white circle with a coloured edge, on a disc of the same colour. `style` is for the circle. */
export function OnCrescent({ size, ring, drop, color, style, testID, children }: Props) {
  const round = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View testID={testID} style={round}>
      <View style={[round, styles.disc, { top: drop, backgroundColor: color }]} />
      <View style={[round, styles.circle, { borderWidth: ring, borderColor: color }, style]}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { position: 'absolute' },
  circle: { overflow: 'hidden', backgroundColor: 'white' },
});
