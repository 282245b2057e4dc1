import type { LegendListRef } from '@legendapp/list/react-native';
import type { ReactNode, RefObject } from 'react';
import type { ScrollViewProps } from 'react-native';

import type { Refresh } from './useRefresh';

/**
 * What a list does when it is pulled down at its start: the props for its scroll view, and the
 * spinner over it. `bounces` is for phones.
 */
export type Pull = (
  list: RefObject<LegendListRef | null>,
  refresh?: Refresh,
  bounces?: boolean,
) => {
  scroller?: Pick<
    ScrollViewProps,
    'refreshControl' | 'keyboardShouldPersistTaps' | 'bounces' | 'overScrollMode'
  >;
  spinner?: ReactNode;
};
