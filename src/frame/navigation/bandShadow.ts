import type { ViewStyle } from 'react-native';

import { ios, rel } from '@/core/deviceMetrics';

/** A shadow that follows the outline of what a view draws, not the box around the view. */
export const bandShadow: ViewStyle = ios
  ? {
      shadowColor: 'black',
      shadowOffset: { width: 0, height: 0 },
      shadowOpacity: 0.3,
      shadowRadius: rel(10),
    }
  : {
      filter: [
        {
          dropShadow: {
            offsetX: 0,
            offsetY: 0,
            standardDeviation: rel(5),
            color: 'rgba(0, 0, 0, 0.3)',
          },
        },
      ],
    };
