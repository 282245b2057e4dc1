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
  /** The address of the picture, or one of the app's own pictures. */
  source?: string | number | null;
  jury?: GivenJury;
  /** Whether the picture is the signed-in viewer's. */
  me?: boolean;
  /** Makes the ring almost invisible, for an avatar with a frame around it. */
  hideBorder?: boolean;
  /** Makes the ring and the disc grey. */
  hideColor?: boolean;
  /** Without the ring, and with the disc further down. For the picture of a shared prediction. */
  shareProfile?: boolean;
  style?: StyleProp<ViewStyle>;
  /** The disc behind the ring. */
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * In a browser, prevents React from drawing the avatar again when its picture has loaded. In a
   * view that slides in, such as the menu, the second drawing could make the slide stutter.
   */
  drawsOnce?: boolean;
}

/** A viewer's round picture, with a ring and a disc in the colour of their group. */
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
  // A little larger, so that its edge is never visible inside the ring.
  picture: { backgroundColor: 'white', transform: [{ scale: 1.05 }] },
});
