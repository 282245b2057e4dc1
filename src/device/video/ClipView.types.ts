import type { StyleProp, ViewStyle } from 'react-native';

/** One of the app's own clips, without any controls. */
export interface ClipProps {
  source: number;
  style?: StyleProp<ViewStyle>;
  /** Turning true fades the sound out within a second. */
  isFading?: boolean;
  /** The clip is over; one that can't be played is over at once. */
  onEnd?: () => void;
}

export const FADE = 1000;
