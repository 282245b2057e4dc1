import { StyleSheet, View } from 'react-native';

import { viewerIsMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { Notice } from '@/core/notices/notices';
import { aboveLayers } from '@/device/screen/useModality';
import { lateView } from '@/ui/lateView';
import { useBroadcastNotice } from './useBroadcastNotice';
import { useTeasers } from './useTeasers';

const NoticeItem = lateView(() => import('./NoticeItem'), 'NoticeItem', { meanwhile: null });

/** Two notices may have the same random id, but never the same text too. */
const keyOf = ({ id, tID, mess }: Notice) => [id, tID, mess].join();

/**
 * The banners, above everything but the prompt. While they may not show, their time doesn't run.
 */
export function NoticeView() {
  const stack = useAppSelector(({ notice }) => notice.stack);
  const isHidden = useAppSelector((state) => !!state.app.lockdown || viewerIsMinor(state));
  useTeasers();
  useBroadcastNotice();

  if (isHidden || !stack.length) return null;
  const sorted = [...stack].sort((one, other) => one.prio - other.prio);
  return (
    <View style={styles.layer} {...aboveLayers}>
      {sorted.map((notice, index) => (
        <NoticeItem key={keyOf(notice)} item={notice} isTopmost={index === 0} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none' },
});
