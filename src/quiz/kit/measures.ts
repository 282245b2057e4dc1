import { StyleSheet } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { quizColors } from '@/ui/colorStyles';

/** The width of this screen divided by that of the screen in the designs, but at most 1. */
export const narrowing = Math.min(1, width / 430);

export const shared = StyleSheet.create({
  column: { width: '100%', maxWidth: 500, alignSelf: 'center' },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  /** The bar at the top of a list. */
  head: {
    minHeight: rel(56),
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: rel(20),
    borderTopRightRadius: rel(20),
    backgroundColor: quizColors.blue,
  },
  row: {
    backgroundColor: quizColors.darkblue,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'white',
  },
});
