import type { ComponentProps } from 'react';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';

interface Props extends ComponentProps<typeof Text> {
  /** In points of the design, as for `rel`. */
  size: number;
  face?: 'Regular' | 'Bold' | 'Black';
  /** Black text, for a white background. */
  dark?: boolean;
}

/** A text of the quiz, white and centred by default. */
export function Words({ size, face = 'Regular', dark, style, ...rest }: Props) {
  const look = {
    fontFamily: `Kanto-${face}`,
    fontSize: rel(size),
    color: dark ? baseColors.black : 'white',
    textAlign: 'center',
  } as const;
  return <Text {...rest} style={[look, style]} />;
}
