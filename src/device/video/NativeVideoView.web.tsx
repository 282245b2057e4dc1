import { useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';

import { playAnyway } from './playAnyway';
import { commandFilm, type VideoViewProps } from './videoCommands';

/**
 * Calls back at each tap or click, wherever on the page it is, until the returned function is
 * called.
 */
function atNextTap(callback: () => void): () => void {
  const waiting = new AbortController();
  // Safari sends no click for a tap on a picture.
  for (const name of ['touchend', 'click']) {
    document.addEventListener(name, callback, { capture: true, signal: waiting.signal });
  }
  return () => waiting.abort();
}

function openPlayer(props: Parameters<typeof commandFilm>[1]) {
  const video = document.createElement('video');
  video.playsInline = true;
  video.style.cssText = 'position: absolute; width: 100%; height: 100%; object-fit: contain';
  let endWait = () => {};
  const play = () => {
    endWait();
    playAnyway(video, props.events.onSoundRefused).catch((error: Error) => {
      // `NotAllowedError` means that the browser wants a tap before it plays. Ignore all other
      // errors: if the film can't be played, `onerror` reports it.
      if (error.name !== 'NotAllowedError') return;
      endWait = atNextTap(play);
      props.events.onRefused?.();
    });
  };
  const { commands, heard } = commandFilm(
    {
      load(address, hasControls) {
        video.controls = hasControls;
        video.src = address;
      },
      unload() {
        endWait();
        video.pause();
        video.removeAttribute('src');
        video.load();
      },
      play,
      pause() {
        endWait();
        video.pause();
      },
      mute(isMuted) {
        const wasPlaying = !video.paused;
        video.muted = isMuted;
        // A browser that refuses the sound also stops the film. `play` starts it again, without
        // sound.
        if (wasPlaying && video.paused) play();
      },
      seek: (seconds) => void (video.currentTime = seconds),
    },
    props,
  );
  video.onloadedmetadata = heard.loaded;
  video.onplaying = heard.playing;
  video.onpause = () => video.paused && !video.ended && heard.paused();
  video.ontimeupdate = () => heard.moved(video.currentTime);
  video.onended = heard.ended;
  video.onerror = () => heard.failed(video.error?.message);
  video.onfullscreenchange = () =>
    props.events.onFullScreenChange({ fullscreen: document.fullscreenElement === video });
  return { commands, mount: (place: HTMLDivElement | null) => place?.append(video) };
}

export function NativeVideoView({ findStream, events, style, ref }: VideoViewProps) {
  const [{ commands, mount }] = useState(() => openPlayer({ findStream, events }));
  useImperativeHandle(ref, () => commands, [commands]);
  useEffect(() => commands.stop, [commands]);
  return (
    <View style={style}>
      <div ref={mount} />
    </View>
  );
}
