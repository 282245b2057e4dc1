import { StyleSheet } from 'react-native';

import type { IconName } from '@/assets/iconCodes';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { ThemeWidgetBackground } from '@/ui/theme/widgets/ThemeWidgetBackground';

type Look = 'add' | 'accept' | 'quiet';

function paint(look: Look, { main, light, dv }: ProfileColors) {
  if (look === 'quiet') return { backgroundColor: light, borderWidth: 0 };
  return { backgroundColor: look === 'add' ? main : 'white', borderColor: dv };
}

interface SignProps {
  icon: IconName;
  look?: Look;
  /**
   * The colours of a profile. By default the circle is white, with a ring in the colour of the
   * signed-in viewer's age group.
   */
  colors?: ProfileColors;
}

/** A small circle with an icon, at the end of a row in a list. */
export function RoundSign({ icon, look = 'quiet', colors }: SignProps) {
  const color = colors && look !== 'accept' ? colors.tx : baseColors.black;
  return (
    <ThemeWidgetBackground paint="border" style={[styles.circle, colors && paint(look, colors)]}>
      <RenderIcon name={icon} size={icon === 'angle-right' ? 18 : 14} color={color} />
    </ThemeWidgetBackground>
  );
}

interface Props extends SignProps {
  'aria-label': string;
  onPress: () => void;
}

export function RoundControl({ 'aria-label': spoken, onPress, ...sign }: Props) {
  return (
    <Pressable role="button" aria-label={spoken} onPress={onPress} style={styles.reach}>
      <RoundSign {...sign} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Makes the area that can be pressed larger than the circle.
  reach: { padding: 7 },
  circle: {
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
