import type { ImageStyle } from 'expo-image';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { integer } from '@/core/values/numbers';
import { Image } from '../pictures/Image';
import { juryBackgrounds } from '../theme/juryBackgrounds';
import { useProfileLook, type ProfileLookProps } from './useProfileLook';

interface Props extends ProfileLookProps {
  style?: StyleProp<ViewStyle>;
}

/** The background that a user has chosen for the profile. */
export function UserBackgroundImage(props: Props) {
  const { user, style: ownStyle } = props;
  const { themes, style, remote } = useProfileLook(props);
  const jury = integer(user?.jury || 0);

  function picture() {
    if (themes.length > 0 && style) return themes[style[2]]?.local?.bg;
    const path = themes[jury]?.assets?.bg;
    return path ? remote(path) : (juryBackgrounds[jury] ?? juryBackgrounds[0]).half;
  }

  return (
    <View style={[styles.box, ownStyle]}>
      <Image
        source={picture()}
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
