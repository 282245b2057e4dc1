import type { ScrollViewProps, ViewStyle } from 'react-native';

export type Snapping = (
  interval: number,
  onSettle: (index: number) => void,
) => {
  /** Props for the list, and the style of each item. */
  list: ScrollViewProps;
  item?: ViewStyle;
};
