import type { LegendListRef } from '@legendapp/list/react-native';
import type { ReactNode, RefObject } from 'react';
import type { ScrollViewProps } from 'react-native';

import type { Refresh } from './useRefresh';

/** Pulling a list down to refresh it: what its scroller needs, and what is drawn over it. */
export type Pull = (
  list: RefObject<LegendListRef | null>,
  refresh?: Refresh,
) => {
  scroller?: Pick<ScrollViewProps, 'refreshControl' | 'keyboardShouldPersistTaps'>;
  spinner?: ReactNode;
};
