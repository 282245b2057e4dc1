import type { VideoPlayer } from 'expo-video';

import { foreground } from '../system/foreground';

const LOOK = 1000;
/**
 * How many seconds a video may stand still before the app lets it go on without sound. While it
 * loads, the seconds don't count. But an iPhone's player may say too early that a video has loaded.
 * So a video that has run out of data (`stalled`) gets more time to go on by itself.
 */
const PATIENCE = { paused: 4, stalled: 20 };

/**
 * A phone pauses a video when a phone call or another app takes the sound, and doesn't tell when
 * the sound is free again. So after some seconds, this turns off the video's sound and lets the
 * video go on. Returns a function to call when the video is no longer shown.
 */
export function playThrough(
  player: VideoPlayer,
  shouldPlay: () => boolean,
  onSoundRefused?: () => void,
): () => void {
  let stood = 0;
  let patience = PATIENCE.paused;

  function silence() {
    if (player.muted) return;
    player.muted = true;
    onSoundRefused?.();
  }

  // A player that runs out of data says "loading" before it stops. One that is paused doesn't.
  const stops = player.addListener('playingChange', ({ isPlaying }) => {
    if (!isPlaying) patience = PATIENCE[player.status === 'loading' ? 'stalled' : 'paused'];
  });
  // If the video already stands still when the viewer leaves the app, they are probably answering a
  // phone call. When they come back, they may still talk, and the video may start at once. So turn
  // off its sound now.
  const leaves = foreground.subscribe((state) => {
    if (state !== 'active' && stood > 1 && patience === PATIENCE.paused) silence();
  });
  const timer = setInterval(() => {
    // A video that is loading goes on by itself.
    const stands =
      shouldPlay() &&
      !player.playing &&
      player.status === 'readyToPlay' &&
      foreground.state() === 'active';
    stood = stands ? stood + 1 : 0;
    if (stood < patience) return;
    silence();
    player.play();
  }, LOOK);
  return () => {
    clearInterval(timer);
    stops.remove();
    leaves();
  };
}
