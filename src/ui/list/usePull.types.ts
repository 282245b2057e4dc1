import type { LegendListRef } from '@legendapp/list/react-native';
import type { ReactNode, RefObject } from 'react';
import type { ScrollViewProps } from 'react-native';

import type { Refresh } from './useRefresh';

/** Pull down to refresh: the props for the list's scroll view, and the spinner over it. */
export type Pull = (
  list: RefObject<LegendListRef | null>,
  refresh?: Refresh,
) => {
  scroller?: Pick<ScrollViewProps, 'refreshControl' | 'keyboardShouldPersistTaps'>;
  spinner?: ReactNode;
};
