import { ImageBackground } from 'expo-image';
import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The app's standard background, behind its children. */
export function RenderBackground({ style, children }: Props) {
  return (
    <ImageBackground
      source={require('@/assets/img/background.jpg')}
      accessibilityLabel=""
      contentFit="cover"
      style={[styles.area, style]}
    >
      {children}
    </ImageBackground>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
