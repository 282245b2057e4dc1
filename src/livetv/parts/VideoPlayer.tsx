/*
 * Connects the logic of `createPlayback` to React. Each mounted player keeps one playback, whose
 * current look decides what is drawn: the bare black frame, a poster with a play button, or the
 * native view. When the native view mounts, `attach` receives its commands and the video can
 * start; what happens to the film comes back through `events`, which changes the look and calls
 * the owner's notices. The owner steers the player through `ref`.
 */
import {
  useEffect,
  useImperativeHandle,
  useState,
  useSyncExternalStore,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { setVideoFullscreen } from '@/core/life/lifeActions';
import { build } from '@/core/settings/build';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import type { VideoViewProps } from '@/device/video/videoCommands';
import { Pressable } from '@/ui/controls/Pressable';
import { lateView } from '@/ui/lateView';
import { useHoldsPlace } from '@/ui/list/useHoldsPlace';
import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { findStream } from '../state/videoInfo';
import {
  createPlayback,
  type PlaybackNotices,
  type PlaybackSettings,
  type VideoHandle,
} from './playback';

const NativeVideoView = lateView(
  () => import('@/device/video/NativeVideoView'),
  'NativeVideoView',
  { meanwhile: null, prefetch: false },
);

const TELLS_STATUS = ['alpha', 'dev'].includes(build.environment);

interface Props extends PlaybackSettings, PlaybackNotices, Pick<VideoViewProps, 'isInList'> {
  /**
   * If the id changes, the new video may start by itself. So a list that reuses its rows must give
   * each video's player a key of its own.
   */
  videoId: string;
  /** Keeps 16:9. Otherwise the player fills the height of its parent. */
  useAspect?: boolean;
  /**
   * Comes last in the frame's style list, so it overrides the size that `useAspect` chose.
   */
  style?: StyleProp<ViewStyle>;
  /** Drawn over the video. */
  children?: ReactNode;
  ref?: Ref<VideoHandle>;
}

/** The app's player for all videos of the broadcaster. It stops when another one starts. */
export function VideoPlayer({
  videoId,
  useAspect = true,
  isInList,
  style,
  children,
  ref,
  ...rest
}: Props) {
  const t = useTexts('video');
  const dispatch = useDispatch();
  // Made in a state initializer, so it runs once per mount. The timers, the view and the current
  // video live inside the playback, and a new one on a later render would lose them.
  const [{ watch, look, tell, open, attach, pressPlay, events, operations }] = useState(() =>
    createPlayback(rest, (is) => dispatch(setVideoFullscreen(is))),
  );
  // `look` returns the same object until something changes. A fresh object on each call would make
  // React render without end.
  const { mayPlay, showsView, poster, status } = useSyncExternalStore(watch, look);
  useImperativeHandle(ref, () => operations, [operations]);
  // Has no dependency list on purpose: it runs after every render, so the notices are the latest
  // callbacks. It must stay above the effect that opens the video, because opening can start a
  // film at once and its events go to these notices.
  useEffect(() => tell(rest));
  // `open` returns its own cleanup. When the id changes from 'one' to 'two', React first ends
  // 'one' and then opens 'two'.
  useEffect(() => open(videoId), [open, videoId]);
  // Both conditions are needed: giving way to another video clears `showsView` but doesn't reset
  // `status`.
  useHoldsPlace(showsView && status === 'playing');

  // Shared by two buttons that never show together. The cover needs `showsView` to be false and
  // its press brings in the view; the button after a refusal needs it to be true and plays the
  // view already there.
  const disc = (
    <View style={styles.disc}>
      <RenderIcon name="video" size={rel(30)} color="white" />
    </View>
  );
  return (
    <View testID="video" style={[styles.frame, useAspect ? styles.wide : styles.high, style]}>
      {mayPlay && showsView && (
        <NativeVideoView
          ref={attach}
          findStream={findStream}
          events={events}
          isInList={isInList}
          style={StyleSheet.absoluteFill}
        />
      )}
      {mayPlay && !showsView && (
        <Pressable
          role="button"
          aria-label={t('play', 'Spela video')}
          onPress={pressPlay}
          style={({ pressed }) => [styles.cover, pressed && styles.pressed]}
        >
          {poster && <Image source={poster} style={StyleSheet.absoluteFill} />}
          {disc}
        </Pressable>
      )}
      {showsView && status === 'refused' && (
        <Pressable
          role="button"
          aria-label={t('play', 'Spela video')}
          onPress={operations.play}
          style={styles.cover}
        >
          {disc}
        </Pressable>
      )}
      {children}
      {TELLS_STATUS && <Text style={styles.status}>{status}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%', overflow: 'hidden', backgroundColor: 'black' },
  wide: { aspectRatio: 16 / 9 },
  high: { height: '100%' },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.8 },
  disc: { padding: rel(17), borderRadius: 99, backgroundColor: 'rgba(14, 19, 64, 0.7)' },
  status: { position: 'absolute', top: 100, left: 100, color: 'white' },
});
