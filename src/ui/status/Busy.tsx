/*
 * Wraps `BusyHeart` in one accessible view, so that screen readers meet a single labelled progress
 * bar.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { BusyHeart } from '../heart/BusyHeart';

interface Props extends Pick<ViewProps, 'style' | 'testID'> {
  size?: number;
  /** Covers its parent with a white layer. */
  asLayer?: boolean;
}

/** Shows that something is loading, and tells screen readers. */
export function Busy({ size = 80, asLayer, style, testID }: Props) {
  const t = useTexts('general');
  // `style` comes last, so a caller can change the layer's colour or position. Without `asLayer`,
  // the view takes its own place in the layout.
  return (
    <View
      accessible
      role="progressbar"
      aria-label={t('loading', 'Laddar')}
      testID={testID}
      style={[asLayer && styles.layer, style]}
    >
      <BusyHeart size={size} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
});
