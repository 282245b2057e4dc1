import type { ScrollViewProps, ViewStyle } from 'react-native';

export type Snapping = (
  interval: number,
  onSettle: (index: number) => void,
) => {
  /** What the list needs, and what each of its items. */
  list: ScrollViewProps;
  item?: ViewStyle;
};
