import { StartVideoTracker } from '@/backend/accounts/tracking';
import { android, ios } from '@/core/deviceMetrics';
import { newVideoStarting } from '@/core/life/appEvents';
import { createListeners } from '@/device/createListeners';
import type { PlaybackTracker } from '@/device/reports/trackingClient';
import type { VideoCommands, VideoEvents } from '@/device/video/videoCommands';
import { requestVideoInfo, requestVideoPoster, type VideoInfo } from '../state/videoInfo';

/** The player reads these settings once, when it is created. Later changes have no effect. */
export interface PlaybackSettings {
  autoPlay?: boolean;
  showControls?: boolean;
  /** Shows the video at once, without a poster and a play button. */
  noCover?: boolean;
  /**
   * For the live TV. There `Programme` controls the player. After an error, no play button shows,
   * because `StreamPlayer` starts a new player by itself.
   */
  isDaveviRu?: boolean;
  /**
   * For a broadcast that may not have begun. Until it has a video, the player asks for it every few
   * seconds.
   */
  isLive?: boolean;
  /** Where the video starts, in milliseconds; false for its beginning. Not used on iOS. */
  androidSseekTo?: number | false;
}

/** Events for the owner of the player: the view that holds it. */
export interface PlaybackNotices extends Partial<
  Pick<VideoEvents, 'onReady' | 'onReadyForDisplay' | 'onPlaying' | 'onEnd' | 'onSoundRefused'>
> {
  onLoading?: (is: true) => void;
  onLoaded?: (is: true) => void;
  onPaused?: (is: true) => void;
  onError?: VideoEvents['onError'];
  onPositionUpdated?: VideoEvents['onPositionUpdated'];
  notLiveYet?: (start: Date, programTitle?: string, episodeTitle?: string) => void;
  /** Called while a live broadcast has no video yet. The player asks for it again by itself. */
  pauseInfo?: (programTitle?: string, episodeTitle?: string) => void;
  showInfo?: () => void;
}

interface Look {
  /** Until this is true, only the black frame shows: no video and no play button. */
  mayPlay: boolean;
  showsView: boolean;
  poster: string | null;
  status: 'init' | 'loading' | 'loaded' | 'refused' | 'playing' | 'paused' | 'ended' | 'error';
}

const ASK_AGAIN = 4000;
/** Gives the other players time to stop their sound. */
const MAKE_WAY = 100;
/**
 * On Android, the view can't play before its layout is done. So the first `playVideo` waits this
 * long.
 */
const ANDROID_START = 500;

/**
 * The logic of a player without its view: what it knows about its video, and what it tells the view
 * to do.
 */
export function createPlayback(settings: PlaybackSettings, setFullscreen: (is: boolean) => void) {
  const { autoPlay = false, showControls = true, noCover = false, isDaveviRu, isLive } = settings;
  const comp = Math.random() * 788;
  const watchers = createListeners<void>();
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let look: Look = { mayPlay: false, showsView: noCover, poster: null, status: 'init' };
  let notices: PlaybackNotices = {};
  let view: VideoCommands | null = null;
  let tracker: PlaybackTracker | null = null;
  let videoId = '';
  /** Counts the videos, so that an answer about an earlier one is ignored. */
  let showing = 0;
  let [isActive, hasStarted, isPlaying, isMuted, isFullscreen] = [true, false, false, false, false];
  let currentPosition = 0;

  function show(change: Partial<Look>) {
    look = { ...look, ...change };
    watchers.tell();
  }

  const later = (wait: number, act: () => void) => void timers.add(setTimeout(act, wait));
  const whileActive = () => (isActive ? view : null);

  function recordFullscreen(is: boolean) {
    if (is !== isFullscreen) setFullscreen((isFullscreen = is));
  }

  function halt() {
    timers.forEach(clearTimeout);
    timers.clear();
    view?.stop();
    tracker?.exit({ currentPosition });
    tracker = null;
    currentPosition = 0;
    isPlaying = false;
    recordFullscreen(false);
  }

  function start() {
    if (!isActive || !view) return;
    tracker ??= StartVideoTracker(videoId, videoId);
    tracker?.start();
    const from: [string?] = ios ? [] : [String(settings.androidSseekTo)];
    const play = () => whileActive()?.playVideo(videoId, autoPlay, showControls, ...from);
    if (ios || hasStarted) play();
    else later(ANDROID_START, play);
    hasStarted = true;
  }

  function takeInfo(info: VideoInfo, isCurrent: () => boolean) {
    const { programTitle, episodeTitle, programVersionId, liveStartTimeUTC = 0 } = info;
    if (!info.videoReferences.length) {
      const begins = new Date(liveStartTimeUTC * 1000);
      if (info.live === false && begins.getTime() > Date.now()) {
        notices.notLiveYet?.(begins, programTitle, episodeTitle);
      }
      if (!isLive) return show({ mayPlay: false });
      notices.pauseInfo?.(programTitle, episodeTitle);
      return askAgain();
    }
    if (isLive) notices.showInfo?.();
    else if (programVersionId) {
      void requestVideoPoster(programVersionId).then((poster) => isCurrent() && show({ poster }));
    }
    letPlay();
  }

  function letPlay() {
    show({ mayPlay: true });
    start();
  }

  /** Asks every few seconds whether a broadcast has a video yet. A failed call doesn't end that. */
  function askAgain() {
    later(ASK_AGAIN, () => askForInfo(askAgain));
  }

  /** If the first call fails, the player at least tries to play. */
  function askForInfo(onFailure = letPlay) {
    const asked = showing;
    const isCurrent = () => asked === showing;
    requestVideoInfo(videoId).then(
      (info) => isCurrent() && isActive && takeInfo(info, isCurrent),
      () => isCurrent() && onFailure(),
    );
  }

  function giveWay() {
    // `halt` would also end the timer that asks for a broadcast's video, and a broadcast that begins
    // later would never show.
    if (!look.mayPlay) return;
    halt();
    if (!look.showsView) return;
    isActive = false;
    show({ showsView: false });
  }

  const events: VideoEvents = {
    onLoading() {
      show({ status: 'loading' });
      notices.onLoading?.(true);
    },
    onLoaded() {
      show({ status: 'loaded' });
      notices.onLoaded?.(true);
    },
    onReady: () => notices.onReady?.(),
    onReadyForDisplay: () => notices.onReadyForDisplay?.(),
    onSoundRefused: () => notices.onSoundRefused?.(),
    onRefused: () => show({ status: 'refused' }),
    onPlaying() {
      show({ status: 'playing' });
      tracker?.play({ currentPosition });
      if (isPlaying) return;
      isPlaying = true;
      notices.onPlaying?.();
    },
    onPaused() {
      show({ status: 'paused' });
      isPlaying = false;
      tracker?.pause({ currentPosition });
      notices.onPaused?.(true);
    },
    onPositionUpdated(event) {
      notices.onPositionUpdated?.(event);
      currentPosition = Math.max(0, Math.trunc(event.currentPosition));
      tracker?.positionUpdate({ currentPosition });
    },
    onFullScreenChange({ fullscreen }) {
      if (!android && !isDaveviRu) recordFullscreen(fullscreen);
    },
    onEnd() {
      show({ status: 'ended' });
      isPlaying = false;
      tracker?.end({ currentPosition });
      notices.onEnd?.();
    },
    onError(event) {
      show({ status: 'error' });
      tracker?.error({ currentPosition });
      notices.onError?.(event);
      // `giveWay` brings back the play button, for another try. The live TV has no such button.
      if (!isDaveviRu) giveWay();
    },
  };

  const operations = {
    play: () => whileActive()?.play(),
    resume: () => whileActive()?.resume(),
    pause: () => whileActive()?.pause(),
    stop: () => view?.stop(),
    /** In milliseconds. */
    seek: (position: number) => whileActive()?.seek(ios ? position : String(position)),
    mute(is = false) {
      if (isActive) isMuted = is;
      whileActive()?.setMute(is);
    },
    isMuted: () => isMuted,
    isPlaying: () => isPlaying,
    /** Stops the video, and shows the play button in its place. */
    killme() {
      halt();
      isActive = false;
      show({ showsView: false });
    },
  };

  return {
    events,
    operations,
    watch: watchers.add,
    look: () => look,
    tell: (to: PlaybackNotices) => void (notices = to),

    /**
     * Loads a video, and returns a function that ends it. If the player was already showing another
     * video, the new one starts at once, without a poster and a play button.
     */
    open(id: string): () => void {
      videoId = id;
      isActive = true;
      show({ poster: null, showsView: look.showsView || !!isDaveviRu });
      if (isDaveviRu && !isLive) letPlay();
      else askForInfo();
      const leave = newVideoStarting.add((player) => player !== comp && giveWay());
      return () => {
        leave();
        showing += 1;
        halt();
      };
    },

    /**
     * Called when the view appears, and with null when it goes. Nothing can play without the view,
     * so the video starts when it appears.
     */
    attach(commands: VideoCommands | null) {
      view = commands;
      hasStarted = false;
      if (isMuted) view?.setMute(true);
      // React calls `attach` before it has finished drawing. `start` may cause `onLoading` at once,
      // and that redraws the player. So wait until React has finished.
      if (view) later(0, () => !hasStarted && start());
    },

    pressPlay() {
      isActive = true;
      newVideoStarting.tell(comp);
      later(MAKE_WAY, () => show({ showsView: true }));
    },
  };
}

/** What the view that holds a player can do with it. */
export type VideoHandle = ReturnType<typeof createPlayback>['operations'];
