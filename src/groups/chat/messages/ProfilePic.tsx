import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { juryColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import type { Sender } from './useSender';

const defaultAvatar = require('@/assets/avatar/avatar.png');

export const PICTURE = rel(32);

interface Props {
  sender: Sender;
  style?: StyleProp<ViewStyle>;
}

/** A sender's picture, over a crescent in the colour of their viewer group. */
export function ProfilePic({ sender: { picture, jury }, style }: Props) {
  const { main } = juryColors(jury);
  return (
    <View style={[styles.disc, style]} testID="sender-picture">
      <View style={[styles.disc, styles.crescent, { backgroundColor: main }]} />
      <View style={[styles.disc, styles.front, { borderColor: main }]}>
        <Picture
          // A recycled row must not show the last sender while this one loads.
          key={picture}
          source={picture || defaultAvatar}
          otherwise={defaultAvatar}
          style={styles.picture}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { width: PICTURE, height: PICTURE, borderRadius: PICTURE / 2 },
  crescent: { position: 'absolute', top: 3 },
  front: { borderWidth: 1, overflow: 'hidden', backgroundColor: 'white' },
  picture: { width: PICTURE - 2, height: PICTURE - 2 },
});
