/*
 * The browser's form of the bar's shadow, written as a CSS filter string.
 */
import type { ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';

export const bandShadow: ViewStyle = {
  filter: `drop-shadow(0 0 ${rel(5)}px rgba(0, 0, 0, 0.3))`,
};
