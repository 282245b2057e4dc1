import type { ViewStyle } from 'react-native';

import { insets } from '@/core/deviceMetrics';

/**
 * For a page without the navigation bar that has its own background. The background continues below
 * the system's lower bar; the content ends above it.
 */
export const toTheEdge: ViewStyle = {
  marginBottom: -insets.bottom,
  paddingBottom: insets.bottom,
};
