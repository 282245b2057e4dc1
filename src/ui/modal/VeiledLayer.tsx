import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { ModalLayer } from './ModalLayer';

/** A dialog that darkens its whole parent, with its card in the middle. */
export const VeiledLayer = ({ style, ...rest }: ComponentProps<typeof ModalLayer>) => (
  <ModalLayer {...rest} style={[styles.veil, style]} />
);

const styles = StyleSheet.create({
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
});
