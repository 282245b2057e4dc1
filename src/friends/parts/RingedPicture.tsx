/*
 * Draws a round picture from two circles of the same size. The coloured disc comes first and lies
 * 4 lower, so the ring covers all of it but a crescent at the bottom. Without a picture, the ring
 * stays white inside.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { juryColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';

interface Props {
  picture?: string | null;
  jury?: number | null;
  /** Added to the circle. */
  border?: StyleProp<ViewStyle>;
}

/**
 * `FriendItem` also uses this to centre its checkbox on the picture: if `rel(40)` is 40, the
 * margin is 10 + (60 - 40) / 2 = 20.
 */
export const PICTURE_SIDE = 60;

/** Somebody's picture in a ring of their viewer group's colour, with a crescent of it below. */
export function RingedPicture({ picture, jury, border }: Props) {
  const { main } = juryColors(jury);
  return (
    <View>
      <View style={[styles.circle, styles.disc, { backgroundColor: main }]} />
      <View style={[styles.circle, styles.ring, { borderColor: main }, border]}>
        {!!picture && <Image source={picture} recyclingKey={picture} style={styles.fill} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { width: PICTURE_SIDE, height: PICTURE_SIDE, borderRadius: PICTURE_SIDE / 2 },
  disc: { position: 'absolute', top: 4 },
  ring: { borderWidth: 2, backgroundColor: 'white', overflow: 'hidden' },
  fill: { flex: 1 },
});
