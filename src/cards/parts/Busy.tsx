/*
 * Gives screen readers a progressbar role and a translated label around a heart of the given size.
 * Without `asLayer`, the wrapper has no style and takes its place in the normal layout.
 */
import { StyleSheet, View } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { BusyHeart } from '@/ui/heart/BusyHeart';

/** The busy heart; `asLayer`, on a white veil over its parent. */
export function Busy({ size, asLayer }: { size: number; asLayer?: boolean }) {
  const t = useTexts('cards.general');
  return (
    <View role="progressbar" aria-label={t('loading', 'Laddar')} style={asLayer && styles.layer}>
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
