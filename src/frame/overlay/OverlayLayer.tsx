import { cloneElement, useEffect, useState, type ReactElement } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { height, insets } from '@/core/deviceMetrics';
import { closeOverlay } from '@/core/life/lifeActions';
import { useLinkFollowed } from '@/core/navigation/followLink';
import { globalStore } from '@/core/store/globalStore';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { Theme } from '@/ui/theme/Theme';

/** Props of the shown view that the overlay reads. */
interface OverlayOptions {
  /** What a screen reader calls the view. */
  overlayName?: string;
  /**
   * false for a view with a `ModalLayer` of its own. Until that layer opens, the app below stays
   * usable.
   */
  overlayIsModal?: boolean;
  /**
   * With false, the overlay has no cross, and ignores Escape and the back button: the view must
   * close itself.
   */
  overlayCloseButton?: boolean;
  overlayStyle?: StyleProp<ViewStyle>;
  onClose?: () => void;
}

interface Props {
  view: ReactElement;
  number: number;
}

const SLIDE = 250;

/**
 * Shows the overlay's view in a layer that slides up. If another view takes its place, that one
 * shows at once, without sliding.
 */
export function OverlayLayer({ view, number }: Props) {
  const dispatch = useDispatch();
  const t = useTexts('messages.general');
  const { overlayName, overlayIsModal, overlayCloseButton, overlayStyle, onClose } =
    view.props as OverlayOptions;
  const hasCross = overlayCloseButton !== false;
  // In a browser, an animated view takes "box-none" only as a prop.
  const pointerEvents = StyleSheet.flatten(overlayStyle)?.pointerEvents;
  const slid = useSharedValue(0);
  const [shownAt] = useState(Date.now);

  useEffect(() => {
    slid.value = withTiming(1, { duration: SLIDE });
  }, [slid]);
  const place = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - slid.value) * height }],
  }));

  /** Closes this view once, and never the one that has taken its place meanwhile. */
  const leave = () => {
    if (globalStore.getState().life.overlay !== view) return;
    onClose?.();
    dispatch(closeOverlay());
  };
  /** A tap while the view is still sliding in was meant for the page behind it. */
  const press = () => {
    if (Math.abs(Date.now() - shownAt) >= SLIDE) leave();
  };
  useLinkFollowed(leave);

  return (
    <ModalLayer
      as={Animated.View}
      name={overlayName ?? t('overlay', 'Dialogruta')}
      isOpen={overlayIsModal}
      onClose={hasCross ? press : undefined}
      pointerEvents={pointerEvents}
      style={[styles.layer, overlayStyle, place]}
    >
      <ErrorBoundary resetKey={number} onLeave={hasCross ? undefined : leave}>
        {cloneElement(view as ReactElement<object>, { key: number, closeOverlay: leave } as object)}
      </ErrorBoundary>
      {hasCross && <Theme.CloseButton onClickClose={press} />}
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    paddingBottom: insets.bottom,
    backgroundColor: PAGE_COLOR,
  },
});
