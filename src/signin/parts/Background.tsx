import { StyleSheet } from 'react-native';

import { Image } from '@/ui/pictures/Image';

/** The background of the screens to sign in and to choose a username. */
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
