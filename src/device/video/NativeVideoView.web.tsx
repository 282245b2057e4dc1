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

/**
 * Whether a film is shown outside the page. Safari on an iPhone tells in a way of its own that a film
 * fills the screen. Other browsers count such a film as in sight.
 */
const isOutsidePage = (video: HTMLVideoElement): boolean =>
  document.pictureInPictureElement === video || !!Object(video).webkitDisplayingFullscreen;

function openPlayer(props: Parameters<typeof commandFilm>[1]) {
  const video = document.createElement('video');
  video.playsInline = true;
  video.style.cssText = 'position: absolute; width: 100%; height: 100%; object-fit: contain';
  let endWait = () => {};
  let isInSight = true;
  const isUnseen = () => !isInSight && !isOutsidePage(video);
  const pauseIfUnseen = () => void (isUnseen() && video.pause());
  const sight = new IntersectionObserver((changes) => {
    isInSight = !!changes.at(-1)?.isIntersecting;
    pauseIfUnseen();
  });
  const play = () => {
    endWait();
    if (isUnseen()) return;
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
        // Otherwise the Tab key would stop at the film in Firefox.
        if (!hasControls) video.tabIndex = -1;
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
  const fills = (fullscreen: boolean) => props.events.onFullScreenChange({ fullscreen });
  video.onfullscreenchange = () => fills(document.fullscreenElement === video);
  // Safari on iPhones and iPads has events of its own. `webkitbeginfullscreen` also comes when a film
  // goes into a small window. If the film filled the screen before, only
  // `webkitpresentationmodechanged` comes.
  const mode = (): unknown => Object(video).webkitPresentationMode;
  video.addEventListener('webkitbeginfullscreen', () => fills(mode() !== 'picture-in-picture'));
  video.addEventListener('webkitendfullscreen', () => fills(false));
  video.addEventListener('webkitpresentationmodechanged', () => fills(mode() === 'fullscreen'));
  video.onleavepictureinpicture = pauseIfUnseen;
  return {
    commands,
    mount: (place: HTMLDivElement | null) => place?.append(video),
    /** Pauses the film whenever it leaves the viewer's sight. */
    watchSight() {
      sight.observe(video);
      return () => sight.disconnect();
    },
  };
}

export function NativeVideoView({ findStream, events, isInList, style, ref }: VideoViewProps) {
  const [{ commands, mount, watchSight }] = useState(() => openPlayer({ findStream, events }));
  useImperativeHandle(ref, () => commands, [commands]);
  useEffect(() => commands.stop, [commands]);
  useEffect(() => (isInList ? watchSight() : undefined), [isInList, watchSight]);
  return (
    <View style={style}>
      <div ref={mount} />
    </View>
  );
}
