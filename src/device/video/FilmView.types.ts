import type { StyleProp, ViewStyle } from 'react-native';

/** A film from the network. */
export interface FilmProps {
  address: string;
  isPlaying: boolean;
  /** The system's own bar with time and volume. */
  showControls: boolean;
  onPlaying?: () => void;
  /** It is over, or can't be played. */
  onStop: () => void;
  style?: StyleProp<ViewStyle>;
}
