import { useRef } from 'react';
import { Switch, type SwitchProps } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { presses } from '@/device/touch/presses';
import { themes } from '../../colorStyles';
import { useJuryColors, type GivenJury } from '../useJury';

// Browsers have a separate colour for the thumb of a switch that is on.
const thumb = { thumbColor: '#FFFFFF', activeThumbColor: '#FFFFFF' };

/**
 * Ignores a touch that came too soon, because the switch had only just appeared under the finger.
 * On a phone, a switch moves by itself, and then reports its new value. After a touch that came too
 * soon, this hook drops the value, and the switch moves back. The hook checks the touch only when
 * the finger lets go. If an iPhone reports the value before that, the value always counts.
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

export function ThemeSwitch({
  jury,
  'aria-label': label,
  onValueChange,
  ...rest
}: SwitchProps & { jury?: GivenJury }) {
  const { main } = useJuryColors(jury);
  const off = ios ? main : themes[0].main;
  // On an iPhone, `off` colours only the outline of a switch that is off. Don't colour its inside
  // too, with `ios_backgroundColor`: the switch would look on.
  const trackColor = { true: main, false: off };
  const touch = useTouchInTime(onValueChange);
  return (
    // On phones, a `Switch` takes its name only from `accessibilityLabel`.
    <Switch accessibilityLabel={label} {...thumb} trackColor={trackColor} {...touch} {...rest} />
  );
}
