import { StyleSheet } from 'react-native';

import { Touchable } from '@/ui/controls/Touchable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';

interface Props {
  to: 'left' | 'right';
  label: string;
  onPress: () => void;
}

/**
 * An arrow over the headers of the songs' pages. It doesn't slide with them, so it can be tapped
 * again at once.
 */
export const SongArrow = ({ to, label, onPress }: Props) => (
  <Touchable
    role="button"
    aria-label={label}
    onPress={onPress}
    style={[styles.arrow, to === 'left' ? styles.left : styles.right]}
  >
    <RenderIcon name={`arrow-${to}`} size={32} color="white" />
  </Touchable>
);

const styles = StyleSheet.create({
  arrow: {
    position: 'absolute',
    top: '50%',
    width: 80,
    height: 80,
    marginTop: -40,
    alignItems: 'center',
    justifyContent: 'center',
  },
  left: { left: 0 },
  right: { right: 0 },
});
