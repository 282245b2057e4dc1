/*
 * Plays a film from the network in a `video` element. An effect starts or pauses it as `isPlaying`
 * says, and the element's own events report back.
 */
import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import type { FilmProps } from './FilmView.types';

/**
 * `contain` shows the whole picture, with empty edges where the proportions differ.
 */
const picture = { width: '100%', height: '100%', objectFit: 'contain' } as const;

export function FilmView({
  address,
  isPlaying,
  showControls,
  onPlaying,
  onStop,
  style,
}: FilmProps) {
  const film = useRef<HTMLVideoElement>(null);
  // Runs after mounting, when the ref is already set.
  useEffect(() => {
    // A film that can't be played says so by an event of its own.
    if (isPlaying) film.current?.play().catch(() => undefined);
    else film.current?.pause();
  }, [isPlaying]);

  return (
    <View style={style}>
      <video
        ref={film}
        src={address}
        controls={showControls}
        playsInline
        preload="metadata"
        onPlaying={onPlaying}
        onEnded={onStop}
        onError={onStop}
        style={picture}
      />
    </View>
  );
}
