/*
 * Supplies the two buttons of an editing header, one to leave and one to save. Besides drawing,
 * each passes something on to the app: `LeavePill` a handler for Back, `SavePill` whether there
 * are unsaved changes. The caller owns `dirty` and has to reset it after saving, since the button
 * stays active as long as it is true.
 */
import { StyleSheet } from 'react-native';

import { headRoom, rel } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { useTexts } from '@/core/texts/texts';
import { useWayBack } from '@/device/screen/wayBack';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';
import { ThemeWidgetBackground } from '@/ui/theme/widgets/ThemeWidgetBackground';
import { Pill } from './Pill';

/** The distance between the header's lower edge and the buttons above it, such as `SavePill`. */
export const BUTTONS_BOTTOM = Math.max(rel(34), rel(50) - headRoom);

interface Props {
  children: string;
  onPress: () => void;
  disabled?: boolean;
}

/** The browser's or Android's Back calls `onBack`, which by default does the same as a press. */
export function LeavePill({
  children,
  onPress,
  onBack = onPress,
  disabled,
}: Props & { onBack?: () => void }) {
  const t = useTexts('general');
  // While `disabled` is true, the handler returns true without calling `onBack`, so Back is locked
  // together with the button.
  useWayBack(true, () => disabled || onBack());
  return (
    <Pill
      aria-label={`${children}: ${t('go_back', 'Gå tillbaka')}`}
      hitSlop={{ top: 10, left: 10, right: 30, bottom: 30 }}
      disabled={disabled}
      onPress={onPress}
      style={[styles.leave, disabled && styles.dead]}
      textStyle={styles.text}
    >
      {children}
    </Pill>
  );
}

/**
 * A press needs `dirty` and no `disabled`, but the dimming follows `dirty` alone. `onPress` is
 * called without the press event, so a save function with optional parameters doesn't receive it.
 */
export function SavePill({ children, onPress, dirty, disabled }: Props & { dirty: boolean }) {
  // Doesn't depend on `disabled`: changes count as unsaved even while the button is locked.
  useUnsaved(dirty);
  return (
    <Pressable
      role="button"
      disabled={!dirty || disabled}
      onPress={() => onPress()}
      style={[styles.save, !dirty && styles.idle]}
    >
      <ThemeWidgetBackground paint="border" style={styles.saveFace}>
        <B style={styles.text}>{children}</B>
      </ThemeWidgetBackground>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  leave: { position: 'absolute', top: rel(25) + headRoom, left: rel(20) },
  dead: { opacity: 0.3 },
  save: { position: 'absolute', right: rel(15), bottom: BUTTONS_BOTTOM },
  saveFace: { paddingVertical: rel(9), paddingHorizontal: rel(20), borderRadius: 999 },
  idle: { opacity: 0.5 },
  text: { fontSize: rel(16), color: baseColors.black },
});
