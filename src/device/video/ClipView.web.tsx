import { Asset } from 'expo-asset';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import type { ClipProps } from './ClipView.types';
import { fadeOut } from './fadeOut';
import { playAnyway } from './playAnyway';

const picture = { width: '100%', height: '100%', objectFit: 'cover' } as const;

export function ClipView({
  source,
  style,
  isFading,
  loops,
  isMuted,
  onSoundRefused,
  onEnd,
}: ClipProps) {
  const clip = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    const video = clip.current;
    if (!video) return;
    playAnyway(video, onSoundRefused).catch((error) => {
      // A clip that can't play counts as ended. After an `AbortError` the view has gone, and nobody
      // waits for the end.
      if (error.name !== 'AbortError') onEnd?.();
    });
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a clip begins once
  }, []);

  useEffect(() => {
    const video = clip.current;
    if (isFading && video) return fadeOut((volume) => (video.volume = volume));
  }, [isFading]);

  return (
    <View style={style}>
      <video
        ref={clip}
        src={Asset.fromModule(source).uri}
        // Otherwise the Tab key would stop here in Firefox.
        tabIndex={-1}
        style={picture}
        playsInline
        loop={loops}
        muted={isMuted}
        onEnded={onEnd}
        onError={onEnd}
      />
    </View>
  );
}
