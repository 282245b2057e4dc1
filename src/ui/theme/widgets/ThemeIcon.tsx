import type { ComponentProps } from 'react';

import { juryColors } from '../../colorStyles';
import { RenderIcon } from '../../pictures/RenderIcon';
import { useJury, type GivenJury } from '../useJury';

type Props = Omit<ComponentProps<typeof RenderIcon>, 'color'> & { jury?: GivenJury };

/** An icon in the colour of a viewer group. If `jury` is null or below 0, the icon is white. */
export function ThemeIcon({ jury, ...rest }: Props) {
  const group = useJury(jury) ?? -1;
  return <RenderIcon {...rest} color={group < 0 ? 'white' : juryColors(group).main} />;
}
