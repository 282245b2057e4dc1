import { createContext, use, useEffect, useLayoutEffect, useRef, type ComponentProps } from 'react';
import { View } from 'react-native';
import type Animated from 'react-native-reanimated';

import { useLinkFollowed } from '@/core/navigation/followLink';
import { screenReader } from '@/device/screen/screenReader';
import { useModality } from '@/device/screen/useModality';
import { noteArrival } from '@/device/touch/arrivals';

/**
 * true in dialogs that a screen has opened. A link closes them, even one that leads to the same
 * screen, which then stays open.
 */
export const OverScreen = createContext(false);

interface Props extends ComponentProps<typeof Animated.View> {
  /**
   * `Animated.View`, for an animated style. It isn't the default, because the first screen should not
   * load its library.
   */
  as?: typeof Animated.View;
  /** Its name for screen readers. */
  name: string;
  /** Called for Escape, Android's back button and VoiceOver's scrub. Without it, they do nothing. */
  onClose?: () => void;
  /** Called when the viewer follows a link. By default `onClose`. */
  onLeave?: () => void;
  /** Android's back button does nothing: it neither closes the layer nor leaves the app. */
  ignoresBack?: boolean;
  /** false makes it a plain view, for a sheet that stays mounted while it is closed. */
  isOpen?: boolean;
  /** "alertdialog" is for a message or a question that interrupts the viewer. */
  role?: 'dialog' | 'alertdialog';
}

/**
 * The outermost view of every dialog, sheet and overlay, around its dark background too. It keeps
 * the focus inside and returns it afterwards, and nothing else can be used meanwhile. It has no
 * style of its own.
 */
export function ModalLayer({
  as,
  name,
  onClose,
  onLeave = onClose,
  ignoresBack,
  isOpen = true,
  role = 'dialog',
  ...rest
}: Props) {
  const layer = useRef<View>(null);
  const isOverScreen = use(OverScreen);
  useLinkFollowed(() => {
    if (isOverScreen && isOpen) onLeave?.();
  });
  useModality(layer, isOpen, () => onClose?.(), ignoresBack);
  useLayoutEffect(() => noteArrival(isOpen ? layer.current : null), [isOpen]);
  const isMessage = isOpen && role === 'alertdialog';
  useEffect(() => {
    if (isMessage) screenReader.alert(name);
  }, [isMessage, name]);
  const modal = { role, 'aria-label': name, 'aria-modal': true, onAccessibilityEscape: onClose };
  const Layer = (as ?? View) as typeof Animated.View;
  return <Layer ref={layer} {...(isOpen && modal)} {...rest} />;
}
