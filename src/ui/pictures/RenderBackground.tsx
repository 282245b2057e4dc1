/*
 * Lays a picture over the whole area and draws the children after it, so they lie on top. The area
 * fills its parent's free space unless `style` changes that.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Image } from './Image';

interface Props {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The app's default background, behind its children. */
export function RenderBackground({ style, children }: Props) {
  return (
    <View style={[styles.area, style]}>
      <Image
        source={require('@/assets/img/background.jpg')}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
