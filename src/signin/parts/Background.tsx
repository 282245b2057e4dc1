import { StyleSheet } from 'react-native';

import { Image } from '@/ui/pictures/Image';

/** The background of all screens before the app itself. */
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
