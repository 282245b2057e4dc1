import { Switch, type SwitchProps } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { juryColors, themes } from '../colorStyles';
import { useJury, type GivenJury } from '../useJury';

// The browser's switch has a second colour for a thumb that is on.
const thumb = { thumbColor: '#FFFFFF', activeThumbColor: '#FFFFFF' };

export function ThemeSwitch({ jury, ...rest }: SwitchProps & { jury?: GivenJury }) {
  const { main } = juryColors(useJury(jury));
  const track = { true: main, false: ios ? main : themes[0].main };
  return <Switch {...thumb} trackColor={track} {...rest} />;
}
