import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useRef } from 'react';

import { foreground } from '../system/foreground';
import type { ClipProps } from './ClipView.types';
import { fadeOut } from './fadeOut';
import { playThrough } from './playThrough';

export function ClipView({
  source,
  style,
  isFading,
  loops = false,
  isMuted = false,
  playsOn = false,
  onSoundRefused,
  onEnd,
}: ClipProps) {
  const player = useVideoPlayer(source, (clip) => {
    clip.staysActiveInBackground = playsOn;
    // Music that the viewer plays in another app goes on.
    clip.audioMixingMode = 'mixWithOthers';
    clip.loop = loops;
    clip.muted = isMuted;
    clip.play();
  });
  const isOver = useRef(false);
  useEventListener(player, 'playToEnd', () => {
    isOver.current = !loops;
    onEnd?.();
  });
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') onEnd?.();
  });

  // A clip that the system has paused doesn't go on by itself, and some screens wait for its end.
  useEffect(
    () =>
      foreground.subscribe((state) => {
        if (state === 'active' && !isOver.current) player.play();
      }),
    [player],
  );
  const tellRefusal = useEffectEvent(() => onSoundRefused?.());
  useEffect(() => playThrough(player, () => !isOver.current, tellRefusal), [player]);
  useEffect(() => void Object.assign(player, { muted: isMuted }), [isMuted, player]);
  useEffect(() => {
    if (isFading) return fadeOut((volume) => (player.volume = volume));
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
