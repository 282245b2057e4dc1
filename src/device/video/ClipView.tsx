import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';

import { FADE, type ClipProps } from './ClipView.types';
import { fadeOut } from './fadeOut';

export function ClipView({ source, style, isFading, onEnd }: ClipProps) {
  const player = useVideoPlayer(source, (clip) => {
    clip.staysActiveInBackground = true;
    // Whoever listens to music goes on doing so.
    clip.audioMixingMode = 'mixWithOthers';
    clip.play();
  });
  useEventListener(player, 'playToEnd', () => onEnd?.());
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') onEnd?.();
  });

  useEffect(() => {
    if (isFading) return fadeOut(FADE, (volume) => (player.volume = volume));
  }, [isFading, player]);

  return <VideoView player={player} style={style} nativeControls={false} contentFit="cover" />;
}
