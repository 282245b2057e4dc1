import type { ImageStyle } from 'expo-image';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { integer } from '@/core/values/numbers';
import { Image } from '../pictures/Image';
import { juryBackgrounds } from '../theme/juryBackgrounds';
import { themeNumbered } from './themeNumbered';
import { useProfileLook, type ProfileLookProps } from './useProfileLook';

interface Props extends ProfileLookProps {
  style?: StyleProp<ViewStyle>;
}

/** The background that a user has chosen for their profile. */
export function UserBackgroundImage(props: Props) {
  const { user, style: ownStyle } = props;
  const { themes, style } = useProfileLook(props);
  // Until the chosen picture is on the device, show the app's own picture for the viewer group.
  const standIn = juryBackgrounds[integer(user?.jury || 0)] ?? juryBackgrounds[0];
  const picture = themeNumbered(themes, style?.[2] ?? 0)?.local?.bg ?? standIn.half;

  return (
    <View style={[styles.box, ownStyle]}>
      <Image
        source={picture}
        contentFit="cover"
        style={[ownStyle as StyleProp<ImageStyle>, styles.picture]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    justifyContent: 'flex-start',
  },
  picture: { aspectRatio: 1 },
});
