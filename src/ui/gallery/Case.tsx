import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { Footnote } from '../text/textStyles';

interface Props {
  name: string;
  /** For a control that fills its parent: the size of the frame around it. */
  size?: Pick<ViewStyle, 'width' | 'height'>;
  children: ReactNode;
}

/** An example with its name below. */
export function Case({ name, size, children }: Props) {
  return (
    <View style={[styles.column, size && { width: size.width }]}>
      <View role="group" aria-label={name} style={[size, size && styles.frame]}>
        {children}
      </View>
      <Footnote style={styles.name}>{name}</Footnote>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 6, maxWidth: '100%' },
  frame: { maxWidth: '100%', overflow: 'hidden', borderRadius: 8 },
  name: { color: '#7c8292' },
});
