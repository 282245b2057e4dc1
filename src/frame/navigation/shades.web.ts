/*
 * Browser styles for two shades: a shadow along the drawn outline, and a gradient from grey to
 * transparent.
 */
import type { ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';

export const bandShadow: ViewStyle = {
  filter: `drop-shadow(0 0 ${rel(5)}px rgba(0, 0, 0, 0.3))`,
};

/**
 * The cast lets a CSS gradient pass as a React Native style.
 */
export const panelShade = {
  backgroundImage: 'linear-gradient(rgba(218, 218, 218, 1), rgba(255, 255, 255, 0))',
} as ViewStyle;
