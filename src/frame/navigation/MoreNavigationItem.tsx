/*
 * Draws one tile whose picture and name form a single button, and leaves the action to the
 * caller's `onClick`. The disabled state goes both to the touchable, which then ignores presses,
 * and to the aria property, which tells screen readers.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { RenderTouchable } from '@/ui/controls/RenderTouchable';
import { B } from '@/ui/text/textStyles';

interface Props {
  pic: number;
  /** The picture while the button is disabled. */
  disPic?: number;
  label: string;
  disabled?: boolean;
  onClick: () => void;
}

/** A button of the menu "MER": a picture with its name. */
export function MoreNavigationItem({ pic, disPic, label, disabled = false, onClick }: Props) {
  // A disabled tile without a `disPic` falls back to `pic`, so leaving it out never leaves the
  // tile without a picture.
  return (
    <RenderTouchable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onClick}
      style={styles.tile}
    >
      <Picture source={(disabled && disPic) || pic} style={styles.picture} />
      <B semi style={styles.label}>
        {label}
      </B>
    </RenderTouchable>
  );
}

/**
 * The picture's height follows from the tile's width: at 70 wide it is 55 high.
 */
const styles = StyleSheet.create({
  tile: { width: '20%', marginHorizontal: 5 },
  picture: { width: '100%', aspectRatio: 14 / 11 },
  label: {
    marginTop: rel(5),
    fontSize: rel(10),
    lineHeight: rel(12),
    letterSpacing: 0.7,
    textAlign: 'center',
    textTransform: 'uppercase',
    color: baseColors.black,
  },
});
