import { StyleSheet, View } from 'react-native';

import { height as screenHeight } from '@/core/deviceMetrics';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { Theme } from '@/ui/theme/Theme';
import { themeOf } from './groupTheme';

/**
 * Fills the top of a page with the lower end of a background picture in the group's colour. The
 * picture fades into the page.
 */
export const Backdrop = ({ color, height }: { color: unknown; height: number }) => (
  <View style={[styles.frame, { height }]}>
    <Theme.BackgroundImage jury={themeOf(color)} style={styles.picture} />
    <VerticalGradient color={PAGE_COLOR} from={0} to={1} style={{ top: height - 100 }} />
  </View>
);

const styles = StyleSheet.create({
  frame: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden' },
  picture: { top: -screenHeight },
});
