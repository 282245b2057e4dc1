/*
 * Draws a wide button that can also act as a checkbox. A plain button passes its presses to
 * `onPress`, while a checkbox keeps its mark in local state and takes over the `checked` prop
 * whenever that changes. The states for loading, disabled and pressed only alter the look, except
 * that a disabled button takes no presses.
 */
import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Pressable } from '@/ui/controls/Pressable';
import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { TurningLoader } from './TurningLoader';

const DARK = '#282623';
const DIMMED = 'rgba(40, 38, 35, 0.32)';

/**
 * The bundler needs each path written out in a `require`, so a path can't be built from a name.
 * The keys also form the type of the `icon` prop: a new picture here is at once a valid icon.
 */
const icons = {
  email: require('@/assets/img/signin/email.png'),
  apple: require('@/assets/img/signin/apple.png'),
  google: require('@/assets/img/signin/google.png'),
  external: require('@/assets/img/signin/external.png'),
  eye: require('@/assets/img/signin/eye.png'),
};

interface Props {
  label: string;
  /** A checkbox doesn't call this: a press only sets or removes its check mark. */
  onPress?: () => void;
  /**
   * `false` allows a caller to write a condition such as `isApple && 'apple'`.
   */
  icon?: keyof typeof icons | false;
  border?: boolean;
  angleRight?: boolean;
  /** The colour of the background, and of a checkbox's frame. */
  color?: string;
  /** The colour of the text and the arrow. */
  tcolor?: string;
  disabled?: boolean;
  /** Shows a loader in place of the label. Presses still count. */
  loading?: boolean;
  checkbox?: boolean;
  /** Whether the check mark is set at first. If this changes later, the check mark follows. */
  checked?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Both looks share the size in `mark`, so setting the mark doesn't move the label.
 */
function CheckMark({ isChecked }: { isChecked: boolean }) {
  return (
    <View style={[styles.mark, isChecked ? styles.checked : styles.unchecked]}>
      {isChecked && <RenderIcon name="checkmark" size={rel(12)} color="white" />}
    </View>
  );
}

/** The wide button of the sign-in, and of the pages about terms and guardians. */
export function Button({
  label,
  onPress,
  icon = false,
  border,
  angleRight,
  color,
  tcolor = DARK,
  disabled = false,
  loading = false,
  checkbox = false,
  checked = false,
  style,
}: Props) {
  const [isChecked, setChecked] = useState(checked);
  // The `checked` prop as last seen. If the viewer sets the mark while the prop stays false,
  // `isChecked` is true and this is false, so later renders leave the mark alone. Only a prop that
  // differs from this value overrides the viewer's choice.
  const [given, setGiven] = useState(checked);
  // Runs during render, so React renders again before it shows the old mark. `setGiven` must stay
  // here: without it the condition would hold in each new render, and the loop would end in an
  // error.
  if (given !== checked) {
    setGiven(checked);
    setChecked(checked);
  }

  // Being disabled wins over `tcolor`, for the text and the arrow alike.
  const textColor = disabled ? DIMMED : tcolor;
  const press = () => (checkbox ? setChecked(!isChecked) : onPress?.());
  const frame = checkbox && {
    borderWidth: 2,
    borderColor: color,
    backgroundColor: isChecked ? color : 'transparent',
  };

  // Later styles win: a checkbox's frame replaces the plain background, so it is filled only while
  // checked, `disabled` replaces that fill, and the caller's `style` comes last. The `aria-label`
  // keeps the button's name for screen readers when the loader takes the place of the text.
  return (
    <Pressable
      role={checkbox ? 'checkbox' : 'button'}
      aria-label={label}
      aria-checked={checkbox ? isChecked : undefined}
      aria-busy={loading}
      disabled={disabled}
      onPress={press}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: color },
        border && styles.border,
        frame,
        disabled && styles.disabled,
        pressed && styles.pressed,
        style,
      ]}
    >
      {loading ? (
        <TurningLoader />
      ) : (
        <>
          {icon && <Image source={icons[icon]} style={styles.icon} contentFit="contain" />}
          <B semi style={[styles.label, { color: textColor }]}>
            {label}
          </B>
          {angleRight && (
            <RenderIcon name="arrow-right" size={rel(16)} color={textColor} style={styles.end} />
          )}
          {checkbox && <CheckMark isChecked={isChecked} />}
        </>
      )}
    </Pressable>
  );
}

/**
 * `marginLeft: 'auto'` takes up the free space of the row and so pushes the arrow or the check
 * mark to the right edge.
 */
const styles = StyleSheet.create({
  button: {
    width: '100%',
    minHeight: rel(58),
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(12),
    paddingHorizontal: rel(18),
    borderRadius: rel(8),
  },
  border: { borderWidth: 1.5, borderColor: DARK },
  disabled: { backgroundColor: 'rgba(40, 38, 35, 0.08)' },
  pressed: { opacity: 0.8 },
  icon: { width: rel(16), height: rel(16) },
  label: { flexShrink: 1, fontSize: rel(16), lineHeight: rel(18) },
  end: { marginLeft: 'auto' },
  mark: {
    width: rel(24),
    height: rel(24),
    marginLeft: 'auto',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 99,
  },
  checked: { backgroundColor: DARK },
  unchecked: { borderWidth: 2, borderColor: 'rgba(40, 38, 35, 0.16)' },
});
