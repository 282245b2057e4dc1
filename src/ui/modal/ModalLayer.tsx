import { createContext, use, useEffect, useLayoutEffect, useRef, type ComponentProps } from 'react';
import { View } from 'react-native';
import type Animated from 'react-native-reanimated';

import { useLinkFollowed } from '@/core/navigation/followLink';
import { screenReader } from '@/device/screen/screenReader';
import { useModality } from '@/device/screen/useModality';
import { noteArrival } from '@/device/touch/arrivals';

/**
 * true in dialogs that a screen has opened. They close when the viewer follows a link. Otherwise, a
 * link to the screen below would leave them open above it.
 */
export const OverScreen = createContext(false);

interface Props extends ComponentProps<typeof Animated.View> {
  /**
   * `Animated.View`, for an animated style. It isn't the default, because the first screen should
   * not load Reanimated.
   */
  as?: typeof Animated.View;
  /** Its name for screen readers. */
  name: string;
  /**
   * Called for Escape, VoiceOver's scrub, and the back button of Android or the browser. Without
   * it, they do nothing.
   */
  onClose?: () => void;
  /**
   * Called by `closeDialogs`, for example when a tapped banner or push message leads the viewer to
   * another page. Works only inside an `AboveBar`. By default `onClose`.
   */
  onLeave?: () => void;
  /** Going back does nothing: it neither closes the layer nor leaves the page. */
  ignoresBack?: boolean;
  /** false makes it a plain view, for a sheet that stays mounted while it is closed. */
  isOpen?: boolean;
  /** "alertdialog" is for a message or a question that interrupts the viewer. */
  role?: 'dialog' | 'alertdialog';
}

/**
 * The view around every dialog, sheet and overlay. While it is open, the focus stays inside, and
 * nothing else can be used. Afterwards the focus goes back to where it was. This view draws nothing
 * itself: its place and its background come from `style`.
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
  useEffect(() => {
    if (isOpen) screenReader.alert(name);
  }, [isOpen, name]);
  const modal = { role, 'aria-label': name, 'aria-modal': true, onAccessibilityEscape: onClose };
  const Layer = (as ?? View) as typeof Animated.View;
  return <Layer ref={layer} collapsable={false} {...(isOpen && modal)} {...rest} />;
}
