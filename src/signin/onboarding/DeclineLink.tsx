import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';

interface Props {
  label: string;
  onPress: () => void;
  isShown: boolean;
}

/**
 * The link "Nej tack" on the last card of a carousel. The other cards keep its space free, so that
 * nothing moves when it shows.
 */
export function DeclineLink({ label, onPress, isShown }: Props) {
  return (
    <Pressable
      role="button"
      disabled={!isShown}
      aria-hidden={!isShown}
      onPress={onPress}
      style={[styles.area, !isShown && styles.hidden]}
    >
      <B semi white style={styles.text}>
        {label}
      </B>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { padding: rel(12) },
  hidden: { opacity: 0 },
  text: { fontSize: rel(20), lineHeight: rel(24), textDecorationLine: 'underline' },
});
