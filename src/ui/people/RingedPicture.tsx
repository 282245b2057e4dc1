import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { juryColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { OnCrescent, type CrescentMeasures } from './OnCrescent';

interface Props extends Partial<CrescentMeasures> {
  picture?: string | null;
  /** Shown if somebody has no picture. */
  otherwise?: number;
  jury?: number | null;
  /** Added to the style of the circle. */
  border?: StyleProp<ViewStyle>;
}

export const PICTURE_SIDE = 60;

/** Somebody's picture in a list, with a ring and a crescent in the colour of their viewer group. */
export function RingedPicture({ picture, otherwise, jury, border, ...measures }: Props) {
  const { size = PICTURE_SIDE, ring = 2, drop = 4 } = measures;
  const source = picture || otherwise;
  return (
    <OnCrescent {...{ size, ring, drop }} color={juryColors(jury).main} style={border}>
      {!!source && <Image source={source} recyclingKey={String(source)} style={styles.fill} />}
    </OnCrescent>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
