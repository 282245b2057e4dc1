import type { ViewStyle } from 'react-native';

import { insets } from '@/core/deviceMetrics';

/**
 * For a page that has its own background, and doesn't show the app's bar. The background continues
 * behind the system's lower bar; the content ends above it.
 */
export const toTheEdge: ViewStyle = {
  marginBottom: -insets.bottom,
  paddingBottom: insets.bottom,
};
