import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';

/** For the box around what the viewer types or chooses in a row of a form. */
export const fieldStyles = StyleSheet.create({
  box: {
    minHeight: 44,
    paddingHorizontal: rel(12),
    paddingVertical: 4,
    borderWidth: 2,
    borderRadius: rel(10),
    borderColor: PAGE_COLOR,
    backgroundColor: PAGE_COLOR,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: rel(8) },
  value: { fontSize: Math.max(15, rel(18)), color: baseColors.black },
  wide: { flex: 1 },
});
