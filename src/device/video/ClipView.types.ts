import type { StyleProp, ViewStyle } from 'react-native';

/** One of the app's own clips, without any controls. */
export interface ClipProps {
  source: number;
  style?: StyleProp<ViewStyle>;
  /** When it becomes true, the sound fades out within a second. */
  isFading?: boolean;
  loops?: boolean;
  /** It goes on when the app leaves the front, as an Android app does whenever the system asks. */
  playsOn?: boolean;
  isMuted?: boolean;
  /** The browser or a call refuses the sound, and the clip plays without it. */
  onSoundRefused?: () => void;
  /** Called when the clip is over, and at once if it can't be played. */
  onEnd?: () => void;
}
