import { Asset } from 'expo-asset';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import { FADE, type ClipProps } from './ClipView.types';
import { fadeOut } from './fadeOut';

const picture = { width: '100%', height: '100%', objectFit: 'cover' } as const;

export function ClipView({ source, style, isFading, onEnd }: ClipProps) {
  const clip = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    const video = clip.current;
    if (!video) return;
    // A page that nobody has touched yet may play without sound only.
    video
      .play()
      .catch(() => {
        video.muted = true;
        return video.play();
      })
      .catch((error) => {
        // A view that went away meanwhile has nothing to report.
        if (error.name !== 'AbortError') onEnd?.();
      });
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a clip begins once
  }, []);

  useEffect(() => {
    const video = clip.current;
    if (isFading && video) return fadeOut(FADE, (volume) => (video.volume = volume));
  }, [isFading]);

  return (
    <View style={style}>
      <video
        ref={clip}
        src={Asset.fromModule(source).uri}
        style={picture}
        playsInline
        onEnded={onEnd}
        onError={onEnd}
      />
    </View>
  );
}
