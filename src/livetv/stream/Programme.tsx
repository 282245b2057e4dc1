import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { now } from '@/core/contest/serverTime';
import type { PlaybackNotices, VideoHandle } from '../parts/playback';
import { VideoPlayer } from '../parts/VideoPlayer';
import type { StreamItem } from '../state/schedule';
import { positionIn } from './channel';

interface Props extends Pick<
  PlaybackNotices,
  'pauseInfo' | 'showInfo' | 'onSoundRefused' | 'onError'
> {
  item: StreamItem;
  videoId: string;
  isSilent: boolean;
}

/**
 * A recorded programme is loaded, paused, moved to the position that the schedule has reached, and
 * then played.
 */
export function Programme({ item, videoId, isSilent, ...notices }: Props) {
  const player = useRef<VideoHandle>(null);
  const isLive = item.live === 1;
  const isPlaced = useRef(isLive);
  const [begin] = useState(() => !isLive && positionIn(item, now()));
  const [isOver, setOver] = useState(false);

  // When the player opens, this runs before the video plays. So a silent video makes no sound even
  // in its first moment.
  useLayoutEffect(() => player.current?.mute(isSilent), [isSilent]);

  function moveToPresent() {
    if (isPlaced.current) return;
    isPlaced.current = true;
    const position = positionIn(item, now());
    if (position !== false) return player.current?.seek(position);
    player.current?.killme();
    setOver(true);
  }

  if (isOver) return null;
  return (
    <VideoPlayer
      ref={player}
      videoId={videoId}
      noCover
      isDaveviRu
      isLive={isLive}
      autoPlay={isLive}
      showControls={false}
      useAspect={false}
      androidSseekTo={begin}
      onLoaded={() => isPlaced.current || player.current?.pause()}
      onPaused={moveToPresent}
      onReady={() => player.current?.isPlaying() || player.current?.play()}
      style={StyleSheet.absoluteFill}
      {...notices}
    />
  );
}
