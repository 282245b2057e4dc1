import { cloneElement, useEffect, useState, type ReactElement } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { height } from '@/core/deviceMetrics';
import { closeOverlay } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { Theme } from '@/ui/theme/Theme';

/** What the overlay reads of the view that it shows. */
interface OverlayOptions {
  /** false leaves the closing to the view. */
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
  const { overlayCloseButton, overlayStyle, onClose } = view.props as OverlayOptions;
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
    <Animated.View style={[styles.layer, overlayStyle, place]} accessibilityViewIsModal>
      {cloneElement(view as ReactElement<object>, { key: number, closeOverlay: close } as object)}
      {overlayCloseButton !== false && <Theme.CloseButton onClickClose={close} />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: '#f5f7f9' },
});
