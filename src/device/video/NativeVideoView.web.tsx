import { useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';

import { playAnyway } from './playAnyway';
import { commandFilm, type VideoViewProps } from './videoCommands';

function openPlayer(props: Parameters<typeof commandFilm>[1]) {
  const video = document.createElement('video');
  video.playsInline = true;
  video.style.cssText = 'position: absolute; width: 100%; height: 100%; object-fit: contain';
  // If the film can't be played, an event says so.
  const play = () => void playAnyway(video, props.events.onSoundRefused).catch(() => {});
  const { commands, heard } = commandFilm(
    {
      load(address, hasControls) {
        video.controls = hasControls;
        video.src = address;
      },
      unload() {
        video.pause();
        video.removeAttribute('src');
        video.load();
      },
      play,
      pause: () => video.pause(),
      mute(isMuted) {
        const wasPlaying = !video.paused;
        video.muted = isMuted;
        // When a browser refuses the sound, it stops the film.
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
