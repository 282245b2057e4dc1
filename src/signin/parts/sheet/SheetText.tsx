/*
 * Sets the headline and the running text of a sheet in its own fonts, sizes and colours. Both
 * align left unless `centred` is given.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { H2, P } from '@/ui/text/textStyles';
import { sheetColors } from './sheetColors';

interface Props {
  children: ReactNode;
  centred?: boolean;
}

interface HeadlineProps extends Props {
  /** In the regular weight, not in semi-bold. */
  isLight?: boolean;
}

/**
 * Later styles in the array win, so `centred` and `light` must follow `headline`. `light` replaces
 * only the font family; size and line height stay the same.
 */
export function SheetHeadline({ children, centred, isLight }: HeadlineProps) {
  return (
    <H2
      role="heading"
      style={[styles.headline, centred && styles.centred, isLight && styles.light]}
    >
      {children}
    </H2>
  );
}

export function SheetBody({ children, centred }: Props) {
  return <P style={[styles.body, centred && styles.centred]}>{children}</P>;
}

const styles = StyleSheet.create({
  headline: {
    textAlign: 'left',
    fontFamily: 'Kanto-SemiBold',
    fontSize: rel(24),
    lineHeight: rel(30),
    color: 'black',
  },
  body: {
    textAlign: 'left',
    fontSize: rel(16),
    lineHeight: rel(22),
    marginTop: rel(10),
    color: sheetColors.soft,
  },
  light: { fontFamily: 'Kanto-Regular' },
  centred: { textAlign: 'center' },
});
