import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { useDimensions } from '@/core/deviceMetrics';
import { stopAllVideos } from '@/core/life/appEvents';
import { closeChatOverlay } from '@/core/life/lifeActions';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { orientation } from '@/device/screen/orientation';
import { lateView } from '@/ui/lateView';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { Theme } from '@/ui/theme/Theme';
import type { Sound } from '../screen/VideoController';
import { leaveLiveTv } from '../state/openLiveTv';

const SLIDE = 200;

/** A close button to show while the code of the live TV is loading, which may take long. */
function WayOut() {
  const dispatch = useDispatch();
  return <Theme.CloseButton onClickClose={() => dispatch(leaveLiveTv())} />;
}

const ChatView = lateView(() => import('../screen/views'), 'ChatView', {
  meanwhile: <WayOut />,
  prefetch: false,
});

interface SheetProps extends Sound {
  isOpen: boolean;
}

function Sheet({ isOpen, ...sound }: SheetProps) {
  const t = useTexts('kvinto_tv.general');
  const dispatch = useDispatch();
  const { width } = useDimensions();
  const isOffered = useAppSelector(({ app }) => app.daveviRu > 0);
  const position = useSharedValue(0);
  const sliding = useAnimatedStyle(() => ({
    transform: [{ translateX: width * (1 - position.get()) }],
  }));

  useEffect(() => {
    position.set(withTiming(isOpen ? 1 : 0, { duration: SLIDE, easing: Easing.linear }));
  }, [isOpen, position]);
  useEffect(() => {
    if (isOpen && !isOffered) dispatch(closeChatOverlay());
  }, [isOpen, isOffered, dispatch]);
  // All other screens are upright, so turn back, whatever has closed the live TV.
  useEffect(() => () => orientation.lock('portrait'), []);

  return (
    <ModalLayer
      as={Animated.View}
      name={t('name', 'Live-tv')}
      isOpen={isOpen}
      onClose={() => dispatch(leaveLiveTv())}
      style={[styles.sheet, sliding]}
    >
      <ChatView {...sound} isLeaving={!isOpen} />
    </ModalLayer>
  );
}

function leaveChatPath() {
  const { entries, navigate } = getHistory();
  if (entries?.at(-1)?.pathname === '/groups/chat') setTimeout(() => navigate?.(-1), 100);
}

/**
 * Slides the live TV over the whole app. This component stays mounted while the live TV is closed,
 * and so remembers whether the sound is off.
 */
export function ChatOverlay() {
  const dispatch = useDispatch();
  const isOpen = useAppSelector(({ life }) => !!life.chatoverlay);
  const [isShown, setShown] = useState(isOpen);
  const [muted, setMuted] = useState<Sound['muted']>(false);
  if (isOpen && !isShown) setShown(true);

  useEffect(() => {
    stopAllVideos();
    if (isOpen) return;
    leaveChatPath();
    const timer = setTimeout(() => {
      setShown(false);
      // Only the viewer's own choice stays: after "refused", the sound may work the next time.
      setMuted((before) => before === true);
    }, SLIDE);
    return () => clearTimeout(timer);
  }, [isOpen]);
  // If the error screen takes the place of all screens, close the live TV. Otherwise it would be
  // open again when the screens come back.
  useEffect(() => () => void dispatch(closeChatOverlay()), [dispatch]);

  return isShown ? <Sheet {...{ isOpen, muted, setMuted }} /> : null;
}

const styles = StyleSheet.create({
  sheet: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
