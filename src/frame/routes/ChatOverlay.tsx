/*
 * Covers the screen in black while `life.chatoverlay` is truthy in the store, and draws nothing
 * otherwise. It keeps no state of its own, so the store alone decides whether it shows.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { closeChatOverlay } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { lockScreen } from '@/livetv/state/openLiveTv';
import { H2 } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';

/** Stands for the live TV, which isn't built yet, and lets go of the screen. */
export function ChatOverlay() {
  const dispatch = useDispatch();
  const isOpen = useAppSelector(({ life }) => !!life.chatoverlay);
  // Portrait is asked for before the overlay is closed, so the request is already made when the
  // page below shows again.
  const close = () => {
    lockScreen('portrait');
    dispatch(closeChatOverlay());
  };
  if (!isOpen) return null;
  return (
    <View style={styles.screen}>
      <H2 white role="heading">
        ChatOverlay
      </H2>
      <Theme.Button type="long" onPress={close}>
        Stäng
      </Theme.Button>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(20),
    backgroundColor: 'black',
  },
});
