/*
 * Draws a button that shows a beating heart over its hidden content while it is busy.
 * `useDelayedPress` holds the busy state and calls the handler. The colours of the viewer group
 * and the caller's `style` are merged, then split between the outer view, the pressable and the
 * label. The fill fades while the button is pressed or busy.
 */
import { processColor, type ColorValue } from 'react-native';
import { StyleSheet, View } from 'react-native';

import { android } from '@/core/deviceMetrics';
import { BusyHeart } from '../../heart/BusyHeart';
import { labelOf } from '../../controls/Button';
import { labelStyle, paddings, partButtonStyle } from '../../controls/buttonStyles';
import { Pressable } from '../../controls/Pressable';
import { Text } from '../../text/Text';
import { useJuryColors } from '../useJury';
import type { ThemeButtonProps } from './ThemeButton';
import { useDelayedPress } from './useDelayedPress';

/** The same colour, with its opacity multiplied by `share`. */
function faded(color: ColorValue, share: number): string {
  // `processColor` gives a number with the opacity in the top eight bits. It can be negative on
  // Android, so `>>>` is needed to read those bits as 0 to 255. With '#dddddd' and a share of 0.6,
  // the opacity 255 becomes 153, and the result is '#dddddd99'.
  const argb = Number(processColor(color));
  const alpha = Math.round((argb >>> 24) * share);
  const hex = (number: number, digits: number) => number.toString(16).padStart(digits, '0');
  return `#${hex(argb & 0xffffff, 6)}${hex(alpha, 2)}`;
}

type Props = Omit<ThemeButtonProps, 'lockOnClick' | 'aria-checked'>;

/** A button that looks busy after a press, until its parent redraws. */
export function ThemeProgressButton(props: Props) {
  const { jury, inverted, frame, type = 'regular', style, notText, disabled, children } = props;
  // Pass the `props` object itself, not a copy. The hook compares it by identity, and a copy made
  // here would end the busy look at the button's own next redraw.
  const { isBusy, press } = useDelayedPress(props);
  const { main, text } = useJuryColors(jury);
  const [fill, color] = inverted ? [text, main] : [main, text];
  // `frame` wins over `inverted`: the fill is then white in both cases.
  const look = frame
    ? { backgroundColor: 'white', borderWidth: 2, borderColor: main, color: main }
    : { backgroundColor: fill, color };
  const { label, margins, box } = partButtonStyle([look, style]);
  // The grey of a disabled button wins even over a background given in `style`.
  const rest = disabled ? '#dddddd' : (box.backgroundColor ?? 'transparent');
  const fillWhen = (isPressed: boolean) => (isPressed || isBusy ? faded(rest, 0.6) : rest);
  // The content turns invisible but stays in the layout, so the button keeps its size under the
  // heart.
  const content = [isBusy && styles.hidden];
  const tint = String(label.color);

  return (
    <View style={[styles.wrapper, margins, android && { backgroundColor: fillWhen(false) }]}>
      <Pressable
        role="button"
        aria-label={labelOf(props)}
        aria-busy={isBusy}
        disabled={disabled || isBusy}
        android_ripple={{ color: '#ffffff' }}
        onPress={press}
        style={({ pressed }) => [
          styles.button,
          type !== 'longslim' && paddings[type],
          box,
          { backgroundColor: fillWhen(pressed) },
        ]}
      >
        {notText ? (
          <View style={[notText, content]}>{children}</View>
        ) : (
          <Text style={[labelStyle(type), label, content]}>{children}</Text>
        )}
        {isBusy && (
          <View style={styles.busy}>
            <BusyHeart
              size={2 * (label.fontSize ?? 16)}
              shades={[1, 0.85, 0.7, 0.55].map((share) => faded(tint, share))}
            />
          </View>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  wrapper: { alignSelf: 'center', flexGrow: 0, borderRadius: 999, overflow: 'hidden' },
  button: { alignItems: 'center', alignSelf: 'center', borderRadius: 999 },
  hidden: { opacity: 0 },
  busy: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
