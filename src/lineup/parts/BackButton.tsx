/*
 * Draws a left arrow as a button and leaves it to the caller's `onPress` what going back means.
 */
import { Pressable, StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors, colorStyles } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Theme } from '@/ui/theme/Theme';

const shared = colorStyles();

export function BackButton({ onPress }: { onPress: () => void }) {
  return (
    <Pressable
      role="button"
      aria-label="Gå tillbaka"
      hitSlop={8}
      onPress={onPress}
      style={[shared.close, styles.button]}
    >
      <Theme.WidgetBackground paint="border" style={shared.backBg}>
        <RenderIcon name="angle-left" size={rel(20)} color={baseColors.black} />
      </Theme.WidgetBackground>
    </Pressable>
  );
}

/**
 * Listed after `shared.close`, so this offset wins over any `top` or `left` that is set there.
 */
const styles = StyleSheet.create({ button: { top: rel(14), left: rel(12) } });
