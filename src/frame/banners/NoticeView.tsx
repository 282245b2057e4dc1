import { StyleSheet, View } from 'react-native';
import { useLocation } from 'react-router';

import { viewerIsMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { aboveLayers } from '@/device/screen/useModality';
import { lateView } from '@/ui/lateView';
import { useIsStarting } from '@/ui/status/Loader';
import { useBroadcastNotice } from './useBroadcastNotice';
import { useTeasers } from './useTeasers';

const Banners = lateView(() => import('./Banners'), 'Banners', { meanwhile: null });

/**
 * The banners at the top of the screen. If they are hidden for a while, each gets its full time
 * again afterwards.
 */
export function NoticeView() {
  const stack = useAppSelector(({ notice }) => notice.stack);
  const isStarting = useIsStarting();
  // On a small phone a banner would cover a question of the survey, or of the quiz, where time is
  // short.
  const isInSurvey = useLocation().pathname.startsWith('/survey');
  const isHidden = useAppSelector(
    (state) =>
      !!state.app.lockdown ||
      state.life.inGameRound ||
      state.life.videoFullscreen ||
      viewerIsMinor(state),
  );
  useTeasers();
  useBroadcastNotice();

  if (isStarting || isInSurvey || isHidden || !stack.length) return null;
  return (
    <View style={styles.layer} {...aboveLayers}>
      <Banners stack={stack} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none' },
});
