import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { insets } from '@/core/deviceMetrics';
import { ModalLayer } from './ModalLayer';

interface Props extends ComponentProps<typeof ModalLayer> {
  /** The least space around the content. The system's bars are added to it. */
  margin?: number;
}

/** A dialog that darkens its whole parent, with its content in the middle. */
export const VeiledLayer = ({ margin = 0, style, ...rest }: Props) => (
  <ModalLayer
    {...rest}
    style={[
      styles.veil,
      {
        paddingTop: margin + insets.top,
        paddingBottom: margin + insets.bottom,
        paddingHorizontal: margin,
      },
      style,
    ]}
  />
);

const styles = StyleSheet.create({
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
});
