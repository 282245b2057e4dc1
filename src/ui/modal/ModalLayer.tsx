import { useRef, type ComponentProps } from 'react';
import { View } from 'react-native';
import type Animated from 'react-native-reanimated';

import { useModality } from '@/device/screen/useModality';

interface Props extends ComponentProps<typeof Animated.View> {
  /** `Animated.View`, for a style that is animated. The first screen does without that library. */
  as?: typeof Animated.View;
  /** What a screen reader calls it. */
  name: string;
  /** Asked for by Escape, Android's back button and VoiceOver's scrub. Without it, nothing happens. */
  onClose?: () => void;
  /** For a layer that Android's back button shall neither close nor leave the app from. */
  ignoresBack?: boolean;
  /** false for a sheet that stays mounted while it is down: then it is a plain view. */
  isOpen?: boolean;
  /** "alertdialog" breaks in with a message or a question. */
  role?: 'dialog' | 'alertdialog';
}

/**
 * The outermost view of every dialog, sheet and overlay, veil included. The focus moves in, stays
 * in and returns afterwards, and nothing else can be reached. It brings no looks of its own and is
 * drawn where it stands.
 */
export function ModalLayer({
  as,
  name,
  onClose,
  ignoresBack,
  isOpen = true,
  role = 'dialog',
  ...rest
}: Props) {
  const layer = useRef<View>(null);
  useModality(layer, isOpen, () => onClose?.(), ignoresBack);
  const modal = { role, 'aria-label': name, 'aria-modal': true, onAccessibilityEscape: onClose };
  const Layer = (as ?? View) as typeof Animated.View;
  return <Layer ref={layer} {...(isOpen && modal)} {...rest} />;
}
