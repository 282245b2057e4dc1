/*
 * Lays out an optional lock, a text and then any children in one centred row, and shares its text
 * style with those children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';

interface Props {
  text: string;
  locked?: boolean;
  children?: ReactNode;
}

/** A centred line that describes the state of a prediction. */
export const StatusLine = ({ text, locked, children }: Props) => (
  <View style={styles.line}>
    {locked && <RenderIcon name="lock" size={rel(18)} color={baseColors.pink} />}
    <Text style={statusText}>{text}</Text>
    {children}
  </View>
);

/**
 * Exported so that texts passed as children, such as the countdown's time, match the line. `as
 * const` keeps 'center' a literal type, as style props require.
 */
export const statusText = {
  flexShrink: 1,
  fontSize: Math.max(13, rel(16)),
  textAlign: 'center',
  color: baseColors.black,
} as const;

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
});
