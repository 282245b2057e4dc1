import type { StyleProp, ViewStyle } from 'react-native';

/** One of the app's own clips, without any controls. */
export interface ClipProps {
  source: number;
  style?: StyleProp<ViewStyle>;
  /** Turning true fades the sound out within a second. */
  isFading?: boolean;
  loops?: boolean;
  isMuted?: boolean;
  /** A browser allows no sound yet, and plays the clip without. */
  onSoundRefused?: () => void;
  /** The clip is over; one that can't be played is over at once. */
  onEnd?: () => void;
}

export const FADE = 1000;
