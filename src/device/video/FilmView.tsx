/*
 * Plays a film from the network with the phone's own player. `isPlaying` goes down to the player
 * by an effect, and the player's events come back as `onPlaying` and `onStop`.
 */
import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';

import type { FilmProps } from './FilmView.types';

export function FilmView({
  address,
  isPlaying,
  showControls,
  onPlaying,
  onStop,
  style,
}: FilmProps) {
  const player = useVideoPlayer(address);
  // Comes at every start, so also after a pause.
  useEventListener(player, 'playingChange', (now) => now.isPlaying && onPlaying?.());
  useEventListener(player, 'playToEnd', onStop);
  useEventListener(player, 'statusChange', ({ status }) => status === 'error' && onStop());

  // Depends on the player too, so that a new one also follows `isPlaying`.
  useEffect(() => {
    if (isPlaying) player.play();
    else player.pause();
  }, [isPlaying, player]);

  return (
    <VideoView
      player={player}
      style={style}
      nativeControls={showControls}
      contentFit="contain"
      fullscreenOptions={{ enable: showControls }}
    />
  );
}
