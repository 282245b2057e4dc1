/*
 * Draws a framed text input with its label, and marks it in colour and for screen readers when
 * `isWrong` is set. It takes the props of `TextInput` and passes them on, so the typed text and
 * its handlers stay with the caller. The only thing it does by itself is to take the focus when
 * `open` becomes true.
 */
import { useEffect, useRef, type ComponentProps, type ComponentRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { onceMounted } from '@/device/keyboard/onceMounted';
import { TextInput } from '@/ui/fields/TextInput';
import { P } from '@/ui/text/textStyles';
import { sheetColors } from './sheetColors';

interface Props extends ComponentProps<typeof TextInput> {
  label: string;
  isWrong: boolean;
  /** Gives the field the focus when this becomes true. */
  open?: boolean;
  /** Shown before the typed text. */
  before?: ReactNode;
}

/** A text field with its label inside the frame. */
export function Field({ label, isWrong, open, before, style, ...rest }: Props) {
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  // What `onceMounted` returns becomes the cleanup of the effect, so it runs when `open` changes
  // or the field unmounts. The effect depends on `open` alone: typing doesn't call for the focus
  // again, and to do so a caller must set `open` to false and then to true.
  useEffect(() => (open ? onceMounted(() => input.current?.focus()) : undefined), [open]);
  return (
    <View style={[styles.frame, isWrong && styles.wrong]}>
      <P style={styles.label}>{label}</P>
      <View style={styles.row}>
        {before}
        <TextInput
          ref={input}
          aria-label={label}
          aria-invalid={isWrong}
          autoCorrect={false}
          autoCapitalize="none"
          returnKeyType="done"
          // After Enter, the field keeps the focus. Browsers know only the older prop.
          submitBehavior="submit"
          blurOnSubmit={false}
          {...rest}
          style={[styles.input, style]}
        />
      </View>
    </View>
  );
}

/**
 * If `rel(1.5)` comes to 0, the frame is still 1 wide. `wrong` changes only colours, so the layout
 * doesn't move when an error appears.
 */
const styles = StyleSheet.create({
  frame: {
    marginTop: rel(20),
    paddingVertical: rel(10),
    paddingHorizontal: rel(14),
    borderWidth: rel(1.5) || 1,
    borderRadius: rel(8),
    borderColor: sheetColors.frame,
    backgroundColor: 'white',
  },
  wrong: { borderColor: sheetColors.error, backgroundColor: sheetColors.errorTint },
  label: {
    textAlign: 'left',
    fontSize: rel(12),
    letterSpacing: rel(1.3),
    color: sheetColors.soft,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(8) },
  input: {
    flex: 1,
    minWidth: 0,
    paddingVertical: rel(6),
    paddingHorizontal: 0,
    fontSize: rel(16),
    color: '#0E1340',
  },
});
