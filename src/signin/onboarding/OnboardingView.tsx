import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { currentUser } from '@/backend/user/currentUser';
import { updateOnboarding } from '@/settings/state/userActions';
import { height, insets, rel } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { useLinkFollowed } from '@/core/navigation/followLink';
import { useDelaysAwards } from '@/core/notices/delayedAwards';
import { globalStore } from '@/core/store/globalStore';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { chooseCarousel } from '../state/rules/chooseCarousel';
import { Slide1 } from './Slide1';
import { Slide2 } from './Slide2';
import { Slide3 } from './Slide3';

const carousels = [Slide1, Slide2, Slide3];

/** Introduces the app to a new viewer, with one carousel at each of the first starts. */
export function OnboardingView() {
  const t = useTexts('messages.general');
  const dispatch = useDispatch();
  // Chosen only once: `updateOnboarding` soon stores the number of the next carousel, but this one
  // must stay.
  const [{ shown, stored }] = useState(() => {
    const state = globalStore.getState();
    return chooseCarousel(currentUser(state) ?? {}, state.app.onboardingSteps);
  });
  const [isVisible, setVisible] = useState(shown !== undefined);
  const slid = useSharedValue(0);

  useEffect(() => {
    if (stored !== undefined) void dispatch(updateOnboarding(stored));
    slid.set(withTiming(1, { duration: 250 }));
  }, [dispatch, slid, stored]);
  const place = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - slid.get()) * height }],
  }));

  const close = () => setVisible(false);
  useLinkFollowed(close);
  useDelaysAwards(isVisible);
  // The next start shows the next carousel, so a restart would end this one for good.
  useUnsaved(isVisible);

  const Carousel = carousels[shown ?? -1];
  if (!isVisible || !Carousel) return null;
  return (
    <ModalLayer
      as={Animated.View}
      name={t('onboarding', 'Introduktion')}
      onClose={close}
      style={[styles.layer, place]}
    >
      <Carousel close={close} />
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: rel(40) + insets.top,
    paddingBottom: rel(40) + insets.bottom,
    paddingHorizontal: rel(20),
    // Nearly opaque, because text of the page behind would make the link below the cards hard to
    // read.
    backgroundColor: 'rgba(0, 0, 0, 0.9)',
  },
});
