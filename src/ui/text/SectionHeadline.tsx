/*
 * Draws an optional icon and a heading in a centred row, white unless the given styles change it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type TextStyle, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '../colorStyles';
import { Text } from './Text';

interface Props {
  children?: ReactNode;
  icon?: ReactNode;
  style?: ViewStyle;
  backgroundStyle?: ViewStyle;
  textStyle?: TextStyle;
}

/**
 * Later styles win, so `backgroundStyle` replaces what `style` sets for the same property. The
 * heading role also makes `Text` report the words to a `FirstHeading` around it.
 */
export function SectionHeadline({ children, icon, style, backgroundStyle, textStyle }: Props) {
  return (
    <View style={[styles.row, style, backgroundStyle]}>
      {icon}
      <Text role="heading" style={[styles.text, textStyle]}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(6),
    padding: rel(10),
    backgroundColor: '#ffffff',
  },
  text: {
    textAlign: 'center',
    color: baseColors.black,
    fontFamily: 'Kanto-Regular',
    fontSize: 14,
  },
});
