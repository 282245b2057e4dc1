import type { ScrollView, ScrollViewProps, ViewStyle } from 'react-native';

export type Snapping = (
  interval: number,
  onSettle: (index: number) => void,
  /**
   * The chosen item, if only a press or a swipe may choose another. Then `onSettle` isn't called
   * where a browser has scrolled to the focus, and when the focus leaves the list, this item is
   * back in its place.
   */
  chosen?: number,
) => {
  list: ScrollViewProps;
  item?: ViewStyle;
  /** Scrolls to an item, also while a swipe is still coming to rest. */
  lead: (list: ScrollView | null, index: number) => void;
};
