import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { sheetColors } from './sheetColors';

/** A sheet over nine tenths of the screen, and the frame around its content. */
export const sheetStyles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    top: '10%',
    width: '100%',
    height: '90%',
    overflow: 'hidden',
    borderTopLeftRadius: rel(16),
    borderTopRightRadius: rel(16),
    backgroundColor: sheetColors.paper,
  },
  content: { flexGrow: 1, gap: rel(20), paddingHorizontal: rel(16), paddingBottom: rel(32) },
  frame: {
    padding: rel(20),
    borderWidth: 1,
    borderColor: sheetColors.line,
    borderRadius: rel(16),
  },
});
