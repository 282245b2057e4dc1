import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { H2 } from '@/ui/text/textStyles';

/**
 * What the viewer has chosen or, before that, what to do. The height is fixed, so that nothing
 * moves when the text changes.
 */
export const Label = ({ children, isFaint }: { children: string; isFaint?: boolean }) => (
  <View style={[styles.box, isFaint && styles.faint]}>
    <H2 white numberOfLines={2} selectable={false}>
      {children}
    </H2>
  </View>
);

const styles = StyleSheet.create({
  box: { height: rel(65), paddingHorizontal: 20, justifyContent: 'center' },
  faint: { opacity: 0.6 },
});
