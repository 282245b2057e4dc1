import { Switch, type SwitchProps } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { themes } from '../../colorStyles';
import { useJuryColors, type GivenJury } from '../useJury';

// Browsers have a separate colour for the thumb of a switch that is on.
const thumb = { thumbColor: '#FFFFFF', activeThumbColor: '#FFFFFF' };

/** Phones hear of its name only by the older one. */
export function ThemeSwitch({
  jury,
  'aria-label': label,
  ...rest
}: SwitchProps & { jury?: GivenJury }) {
  const { main } = useJuryColors(jury);
  const off = ios ? main : themes[0].main;
  // On an iPhone, a switch that is off shows the background of its track.
  const track = { trackColor: { true: main, false: off }, ios_backgroundColor: off };
  return <Switch accessibilityLabel={label} {...thumb} {...track} {...rest} />;
}
