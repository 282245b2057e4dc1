import { createVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useImperativeHandle, useState } from 'react';

import { commandFilm, type VideoViewProps } from './videoCommands';

function openPlayer(props: Parameters<typeof commandFilm>[1], showControls: (is: boolean) => void) {
  const player = createVideoPlayer(null);
  player.timeUpdateEventInterval = 1;
  const { commands, heard } = commandFilm(
    {
      load(address, hasControls) {
        showControls(hasControls);
        player.replaceAsync(address).catch((failure) => heard.failed(String(failure)));
      },
      unload() {
        player.pause();
        player.replaceAsync(null).catch(() => {});
      },
      play: () => player.play(),
      pause: () => player.pause(),
      mute: (isMuted) => void (player.muted = isMuted),
      seek: (seconds) => void (player.currentTime = seconds),
    },
    props,
  );
  player.addListener('statusChange', ({ status, error }) => {
    if (status === 'readyToPlay') heard.loaded();
    if (status === 'error') heard.failed(error?.message);
  });
  player.addListener('playingChange', (now) => (now.isPlaying ? heard.playing() : heard.paused()));
  player.addListener('timeUpdate', ({ currentTime }) => heard.moved(currentTime));
  player.addListener('playToEnd', heard.ended);
  return { player, commands };
}

/** Stands in for the broadcaster's closed player, with the same commands and events. */
export function NativeVideoView({ findStream, events, style, ref }: VideoViewProps) {
  const [hasControls, showControls] = useState(false);
  const [{ player, commands }] = useState(() => openPlayer({ findStream, events }, showControls));
  useImperativeHandle(ref, () => commands, [commands]);
  useEffect(
    () => () => {
      commands.stop();
      player.release();
    },
    [player, commands],
  );

  return (
    <VideoView
      player={player}
      style={style}
      nativeControls={hasControls}
      contentFit="contain"
      fullscreenOptions={{ enable: hasControls }}
      onFullscreenEnter={() => events.onFullScreenChange({ fullscreen: true })}
      onFullscreenExit={() => events.onFullScreenChange({ fullscreen: false })}
    />
  );
}
