import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { RenderIcon } from '../pictures/RenderIcon';
import { Pressable } from './Pressable';

interface Props {
  to: 'left' | 'right';
  'aria-label': string;
  size?: number;
  onPress: () => void;
  /** Its height, and its position along the side. */
  style?: StyleProp<ViewStyle>;
}

/** An arrow to the previous or next page. */
export const Arrow = ({ to, size = 24, style, ...rest }: Props) => (
  <Pressable role="button" {...rest} style={[styles.arrow, styles[to], style]}>
    <RenderIcon name={`angle-${to}`} size={size} color="#333333" />
  </Pressable>
);

const styles = StyleSheet.create({
  arrow: { position: 'absolute', width: 80, alignItems: 'center', justifyContent: 'center' },
  left: { left: 0 },
  right: { right: 0 },
});
