import { StyleSheet } from 'react-native';

import { Image } from '@/ui/pictures/Image';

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
