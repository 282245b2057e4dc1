import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** Positions are in milliseconds. */
export interface VideoCommands {
  /**
   * `start` is the position at which the video begins, as a text. A text that isn't a number is
   * ignored, such as the "false" that the live TV passes for a live programme.
   */
  playVideo(videoId: string, autoPlay: boolean, showControls: boolean, start?: string): void;
  play(): void;
  resume(): void;
  /** Always answered by `onPaused`, also when nothing played. */
  pause(): void;
  stop(): void;
  killMe(): void;
  setMute(isMuted: boolean): void;
  seek(position: number | string): void;
}

/** Every video begins with the first four events, in this order. */
export interface VideoEvents {
  onLoading(): void;
  onLoaded(): void;
  onReady(): void;
  onReadyForDisplay(): void;
  onPlaying(): void;
  onPaused(): void;
  onPositionUpdated(event: { currentPosition: number }): void;
  onFullScreenChange(event: { fullscreen: boolean }): void;
  onEnd(): void;
  /** Called when the browser or the phone allows no sound. The video then plays without it. */
  onSoundRefused?(): void;
  /**
   * Called when the browser doesn't let the video begin by itself. The viewer's next tap starts it.
   */
  onRefused?(): void;
  onError(event: { message: string }): void;
}

export interface VideoViewProps {
  /**
   * Returns the address of a video's stream. The view keeps the first `findStream` and the first
   * `events` that it gets, and ignores later ones.
   */
  findStream: (videoId: string) => Promise<string>;
  events: VideoEvents;
  /**
   * In a browser, a film in a list pauses when it is scrolled out of sight: the list keeps the row
   * that has the focus. On a phone, the list soon ends the film, because it uses the row again.
   */
  isInList?: boolean;
  style?: StyleProp<ViewStyle>;
  ref: Ref<VideoCommands>;
}

/** What a platform's own player has to do. Positions are seconds here. */
export interface Film {
  load(address: string, showControls: boolean): void;
  unload(): void;
  play(): void;
  pause(): void;
  mute(isMuted: boolean): void;
  seek(seconds: number): void;
}

/**
 * Gives a platform's own player the commands and events that the app expects of every player. The
 * functions in `heard` must be called whenever that player reports something.
 */
export function commandFilm(
  film: Film,
  { findStream, events }: Pick<VideoViewProps, 'findStream' | 'events'>,
) {
  let order: { autoPlay: boolean; start: number; isLoaded: boolean } | null = null;
  let isPlaying = false;
  let hasEnded = false;

  function stop() {
    order = null;
    hasEnded = false;
    isPlaying = false;
    film.unload();
  }

  const commands: VideoCommands = {
    playVideo(videoId, autoPlay, showControls, start) {
      stop();
      const mine = (order = { autoPlay, start: Number(start), isLoaded: false });
      events.onLoading();
      findStream(videoId).then(
        (address) => order === mine && film.load(address, showControls),
        (failure) => order === mine && events.onError({ message: String(failure) }),
      );
    },
    play() {
      // After the end, a phone's player has nothing left to play.
      if (hasEnded) commands.seek(0);
      if (order?.isLoaded) film.play();
      else if (order) order.autoPlay = true;
    },
    resume: () => commands.play(),
    pause() {
      if (order) order.autoPlay = false;
      isPlaying = false;
      film.pause();
      events.onPaused();
    },
    stop,
    killMe: stop,
    setMute: film.mute,
    seek(position) {
      if (!(Number(position) >= 0)) return;
      hasEnded = false;
      film.seek(Number(position) / 1000);
    },
  };

  const heard = {
    loaded() {
      const mine = order;
      if (!mine || mine.isLoaded) return;
      mine.isLoaded = true;
      if (mine.start > 0) commands.seek(mine.start);
      // A listener may stop the video in between.
      for (const step of ['onLoaded', 'onReady', 'onReadyForDisplay'] as const) {
        if (order === mine) events[step]();
      }
      if (order === mine && mine.autoPlay) film.play();
    },
    playing() {
      hasEnded = false;
      if (!order || isPlaying) return;
      isPlaying = true;
      events.onPlaying();
    },
    /** Called after every pause. Reports it, unless the command `pause` has done so already. */
    paused() {
      if (!isPlaying) return;
      isPlaying = false;
      events.onPaused();
    },
    moved(seconds: number) {
      if (order?.isLoaded) events.onPositionUpdated({ currentPosition: seconds * 1000 });
    },
    ended() {
      hasEnded = true;
      isPlaying = false;
      if (order?.isLoaded) events.onEnd();
    },
    failed(message = 'The video can’t be played.') {
      if (order) events.onError({ message });
    },
  };

  return { commands, heard };
}
