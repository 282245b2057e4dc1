import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

/** The picture behind everything that leads into the app. */
export function Background() {
  return (
    <Image
      source={require('@/assets/img/signin/background.jpg')}
      accessibilityLabel=""
      contentFit="cover"
      style={StyleSheet.absoluteFill}
    />
  );
}
