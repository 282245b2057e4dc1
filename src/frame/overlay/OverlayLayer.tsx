import { cloneElement, useEffect, useState, type ReactElement } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { height } from '@/core/deviceMetrics';
import { closeOverlay } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { Theme } from '@/ui/theme/Theme';

/** What the overlay reads of the view that it shows. */
interface OverlayOptions {
  /** What a screen reader calls it. */
  overlayName?: string;
  /** false leaves the app within reach, for a view that brings its own `ModalLayer` in time. */
  overlayIsModal?: boolean;
  /** false leaves the closing to the view, also that by Escape. */
  overlayCloseButton?: boolean;
  overlayStyle?: StyleProp<ViewStyle>;
  onClose?: () => void;
}

interface Props {
  view: ReactElement;
  number: number;
}

const SLIDE = 250;

/** Lets one press through, and none before its time. */
function createLatch() {
  let opens = Infinity;
  return {
    openIn: (time: number) => void (opens = Date.now() + time),
    pass() {
      if (Date.now() < opens) return false;
      opens = Infinity;
      return true;
    },
  };
}

/** Slides up with its first view; another one takes the place at once. */
export function OverlayLayer({ view, number }: Props) {
  const dispatch = useDispatch();
  const t = useTexts('messages.general');
  const { overlayName, overlayIsModal, overlayCloseButton, overlayStyle, onClose } =
    view.props as OverlayOptions;
  const hasCross = overlayCloseButton !== false;
  const slid = useSharedValue(0);
  const [latch] = useState(createLatch);

  useEffect(() => {
    slid.value = withTiming(1, { duration: SLIDE });
    latch.openIn(SLIDE);
  }, [slid, latch]);
  const place = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - slid.value) * height }],
  }));

  const close = () => {
    if (!latch.pass()) return;
    onClose?.();
    dispatch(closeOverlay());
  };

  return (
    <ModalLayer
      as={Animated.View}
      name={overlayName ?? t('overlay', 'Dialogruta')}
      isOpen={overlayIsModal}
      onClose={hasCross ? close : undefined}
      style={[styles.layer, overlayStyle, place]}
    >
      <ErrorBoundary resetKey={number} onLeave={hasCross ? undefined : close}>
        {cloneElement(view as ReactElement<object>, { key: number, closeOverlay: close } as object)}
      </ErrorBoundary>
      {hasCross && <Theme.CloseButton onClickClose={close} />}
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: PAGE_COLOR },
});
