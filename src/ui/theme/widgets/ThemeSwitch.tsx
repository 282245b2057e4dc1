import { useRef } from 'react';
import { Switch, type SwitchProps } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { presses } from '@/device/touch/presses';
import { themes } from '../../colorStyles';
import { useJuryColors, type GivenJury } from '../useJury';

// Browsers have a separate colour for the thumb of a switch that is on.
const thumb = { thumbColor: '#FFFFFF', activeThumbColor: '#FFFFFF' };

/**
 * A phone moves a switch by itself. If the switch had only just appeared under the finger, its new
 * value is ignored, and it moves back. A value that comes before the touch has ended always counts.
 */
function useTouchInTime(onValueChange: SwitchProps['onValueChange']): SwitchProps {
  const isTooSoon = useRef(false);
  const allow = () => void (isTooSoon.current = false);
  return {
    onResponderGrant: allow,
    onResponderRelease(event) {
      isTooSoon.current = true;
      presses.notTooSoon(allow)(event);
    },
    onValueChange(value) {
      if (!isTooSoon.current) void onValueChange?.(value);
      allow();
    },
  };
}

/** On phones, a `Switch` takes its name only from `accessibilityLabel`. */
export function ThemeSwitch({
  jury,
  'aria-label': label,
  onValueChange,
  ...rest
}: SwitchProps & { jury?: GivenJury }) {
  const { main } = useJuryColors(jury);
  const off = ios ? main : themes[0].main;
  // Don't set `ios_backgroundColor`: an iPhone's switch would look on when it is off.
  const trackColor = { true: main, false: off };
  const touch = useTouchInTime(onValueChange);
  return (
    <Switch accessibilityLabel={label} {...thumb} trackColor={trackColor} {...touch} {...rest} />
  );
}
