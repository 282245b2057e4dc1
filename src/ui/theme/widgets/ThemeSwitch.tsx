import { Switch, type SwitchProps } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { juryColors, themes } from '../../colorStyles';
import { useJury, type GivenJury } from '../useJury';

// The browser's switch has a second colour for a thumb that is on.
const thumb = { thumbColor: '#FFFFFF', activeThumbColor: '#FFFFFF' };

export function ThemeSwitch({ jury, ...rest }: SwitchProps & { jury?: GivenJury }) {
  const { main } = juryColors(useJury(jury));
  const off = ios ? main : themes[0].main;
  // An iPhone's switch that is off shows what lies behind its track.
  const track = { trackColor: { true: main, false: off }, ios_backgroundColor: off };
  return <Switch {...thumb} {...track} {...rest} />;
}
