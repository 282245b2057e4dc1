import type { ScrollView, ScrollViewProps, ViewStyle } from 'react-native';

export type Snapping = (
  interval: number,
  onSettle: (index: number) => void,
) => {
  list: ScrollViewProps;
  item?: ViewStyle;
  /** Scrolls to an item, also while a swipe is still coming to rest. */
  lead: (list: ScrollView | null, index: number) => void;
};
