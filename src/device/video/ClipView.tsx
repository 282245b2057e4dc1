import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';

import { FADE, type ClipProps } from './ClipView.types';
import { fadeOut } from './fadeOut';

export function ClipView({
  source,
  style,
  isFading,
  loops = false,
  isMuted = false,
  onEnd,
}: ClipProps) {
  const player = useVideoPlayer(source, (clip) => {
    clip.staysActiveInBackground = true;
    // The viewer's own music plays on.
    clip.audioMixingMode = 'mixWithOthers';
    clip.loop = loops;
    clip.muted = isMuted;
    clip.play();
  });
  useEventListener(player, 'playToEnd', () => onEnd?.());
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') onEnd?.();
  });

  useEffect(() => void Object.assign(player, { muted: isMuted }), [isMuted, player]);
  useEffect(() => {
    if (isFading) return fadeOut(FADE, (volume) => (player.volume = volume));
  }, [isFading, player]);

  // On Android, only a texture can be drawn over another video.
  return (
    <VideoView
      player={player}
      style={style}
      nativeControls={false}
      contentFit="cover"
      surfaceType="textureView"
    />
  );
}
