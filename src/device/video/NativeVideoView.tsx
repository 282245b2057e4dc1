import { createVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useImperativeHandle, useState } from 'react';

import { foreground } from '../system/foreground';
import { playThrough } from './playThrough';
import { commandFilm, type VideoViewProps } from './videoCommands';

function openPlayer(props: Parameters<typeof commandFilm>[1], showControls: (is: boolean) => void) {
  const player = createVideoPlayer(null);
  player.timeUpdateEventInterval = 1;
  // An iPhone's player begins with `doNotMix`. With that, even a muted film would end the viewer's
  // own music.
  player.audioMixingMode = 'auto';
  let [shouldPlay, isControlled, isFull] = [false, false, false];
  /** `isPaused` is false while a film only waits for data. */
  let [isLoading, isPaused, wasCutOff] = [false, false, false];
  /**
   * Whether another app is in front. On Android, the state is also "background" while a film fills
   * the screen.
   */
  const isAway = () => foreground.state() === 'background' && !isFull;
  const { commands, heard } = commandFilm(
    {
      load(address, hasControls) {
        showControls((isControlled = hasControls));
        player.replaceAsync(address).catch((failure) => heard.failed(String(failure)));
      },
      unload() {
        shouldPlay = false;
        player.pause();
        player.replaceAsync(null).catch(() => {});
      },
      play() {
        shouldPlay = true;
        if (isAway()) return;
        isPaused = false;
        player.play();
      },
      pause() {
        shouldPlay = false;
        player.pause();
      },
      mute: (isMuted) => void (player.muted = isMuted),
      seek: (seconds) => void (player.currentTime = seconds),
    },
    props,
  );
  player.addListener('statusChange', ({ status, error }) => {
    isLoading = status === 'loading';
    // Count a film that has just loaded as paused: the viewer may have paused it while it loaded.
    // If it plays after all, `playingChange` corrects this.
    isPaused ||= status === 'readyToPlay';
    if (status === 'readyToPlay') heard.loaded();
    if (status === 'error') heard.failed(error?.message);
  });
  player.addListener('playingChange', ({ isPlaying }) => {
    isPaused = !isPlaying && !isLoading;
    if (isPlaying) heard.playing();
    else heard.paused();
  });
  player.addListener('timeUpdate', ({ currentTime }) => heard.moved(currentTime));
  player.addListener('playToEnd', () => {
    shouldPlay = false;
    heard.ended();
  });
  function stay() {
    const ends = [
      // If the film has the system's own controls, `playThrough` mustn't start it: the viewer may
      // have paused it.
      playThrough(player, () => shouldPlay && !isControlled, props.events.onSoundRefused),
      // When the viewer opens another app, Android pauses a film only if it plays. One that is
      // still loading would begin to play behind that app.
      foreground.subscribe(() => {
        wasCutOff = isAway() && !isPaused;
        if (isAway()) player.pause();
      }),
    ];
    return () => ends.forEach((end) => end());
  }
  function fill(is: boolean) {
    isFull = is;
    // Just before a film fills the screen, Android may report that the viewer has left the app. The
    // film was then paused by mistake, so let it go on.
    if (is && wasCutOff) player.play();
    props.events.onFullScreenChange({ fullscreen: is });
  }
  return { player, commands, stay, fill };
}

/**
 * Stands in for the broadcaster's player, whose code isn't public. It has the same commands and
 * events.
 */
export function NativeVideoView({ findStream, events, style, ref }: VideoViewProps) {
  const [hasControls, showControls] = useState(false);
  const [{ player, commands, stay, fill }] = useState(() =>
    openPlayer({ findStream, events }, showControls),
  );
  useImperativeHandle(ref, () => commands, [commands]);
  useEffect(() => {
    const leave = stay();
    return () => {
      leave();
      commands.stop();
      player.release();
    };
  }, [player, commands, stay]);

  return (
    <VideoView
      player={player}
      style={style}
      nativeControls={hasControls}
      contentFit="contain"
      fullscreenOptions={{ enable: hasControls }}
      onFullscreenEnter={() => fill(true)}
      onFullscreenExit={() => fill(false)}
    />
  );
}
