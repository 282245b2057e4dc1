import type { StyleProp, ViewStyle } from 'react-native';

/** One of the app's own clips, without any controls. */
export interface ClipProps {
  source: number;
  style?: StyleProp<ViewStyle>;
  /** When it becomes true, the sound fades out within a second. */
  isFading?: boolean;
  loops?: boolean;
  /** The clip plays on while the app isn't in front, such as behind a dialog of Android's own. */
  playsOn?: boolean;
  isMuted?: boolean;
  /** Called when the browser or a phone call allows no sound. The clip then plays without it. */
  onSoundRefused?: () => void;
  /** Called when the clip is over, and at once if it can't be played. */
  onEnd?: () => void;
}
