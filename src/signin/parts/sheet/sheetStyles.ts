import { StyleSheet } from 'react-native';

import { insets, rel } from '@/core/deviceMetrics';
import { sheetColors } from './sheetColors';

/** A sheet over nine tenths of the screen, and the frame around its content. */
export const sheetStyles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    top: '10%',
    bottom: 0,
    width: '100%',
    overflow: 'hidden',
    borderTopLeftRadius: rel(16),
    borderTopRightRadius: rel(16),
    backgroundColor: sheetColors.paper,
  },
  content: {
    flexGrow: 1,
    gap: rel(20),
    paddingHorizontal: rel(16),
    paddingBottom: rel(32) + insets.bottom,
  },
  frame: {
    padding: rel(20),
    borderWidth: 1,
    borderColor: sheetColors.line,
    borderRadius: rel(16),
  },
});
