import type { ImageStyle } from 'expo-image';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { ios, rel } from '@/core/deviceMetrics';
import { juryColors } from '../colorStyles';
import { Image } from '../pictures/Image';
import { Picture } from '../pictures/Picture';
import { useJury, type GivenJury } from '../theme/useJury';

const defaultAvatar = require('@/assets/avatar/avatar.png');
const loadingAvatar = ios ? require('@/assets/avatar/avatar_a.png') : defaultAvatar;
const ownAvatar = require('@/assets/img/default_avatar.png');

export interface AvatarImageProps {
  /** The picture's address, or one of the app's own. */
  source?: string | number | null;
  jury?: GivenJury;
  /** The signed-in viewer's own. */
  me?: boolean;
  /** Makes room for a frame: the ring is hardly seen. */
  hideBorder?: boolean;
  /** Grey, whatever the viewer group. */
  hideColor?: boolean;
  /** As in a shared picture of a profile. */
  shareProfile?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Of the disc below the ring. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Without a stand-in while it loads, so that its arrival redraws nothing: for what slides. */
  drawsOnce?: boolean;
}

/** A round picture of a viewer, in a ring and over a disc of the viewer group's colour. */
export function AvatarImage({
  source,
  jury,
  me,
  hideBorder,
  hideColor,
  shareProfile,
  drawsOnce,
  style,
  containerStyle,
}: AvatarImageProps) {
  const group = useJury(jury);
  const { main } = juryColors(hideColor ? 0 : group);
  const disc = { top: rel(shareProfile ? 15 : 5), backgroundColor: main };
  const ring = {
    borderWidth: shareProfile ? 0 : rel(3),
    borderColor: hideBorder ? 'rgba(255, 255, 255, 0.05)' : main,
  };
  const picture = [StyleSheet.absoluteFill, styles.picture] as StyleProp<ImageStyle>;
  return (
    <View>
      <View style={[styles.circle, style, styles.disc, disc, containerStyle]} />
      <View style={[styles.circle, style, styles.ring, ring]}>
        {drawsOnce ? (
          <Picture source={source || defaultAvatar} otherwise={defaultAvatar} style={picture} />
        ) : (
          <Image
            source={source || defaultAvatar}
            placeholder={me ? ownAvatar : loadingAvatar}
            placeholderContentFit="cover"
            contentFit="cover"
            recyclingKey={typeof source === 'string' ? source : undefined}
            style={picture}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { width: 100, height: 100, borderRadius: 999 },
  disc: { position: 'absolute' },
  ring: { overflow: 'hidden' },
  // Its edge never shows inside the ring.
  picture: { backgroundColor: 'white', transform: [{ scale: 1.05 }] },
});
