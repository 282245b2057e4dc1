import type { VideoPlayer } from 'expo-video';

import { foreground } from '../system/foreground';

const LOOK = 1000;
/**
 * So many looks in a row. On a slow connection an iPhone's player may call itself ready although it
 * still waits for more of the film. It then goes on by itself, with its sound.
 */
const PATIENCE = { paused: 4, stalled: 20 };

/**
 * A phone pauses a video when a call or another app takes the sound, and doesn't tell when it is
 * free again. The video then goes on without its sound, which disturbs nobody. Returns a function
 * that ends it.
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

  // A player that lacks film says so before it stops, and one that is paused has film.
  const stops = player.addListener('playingChange', ({ isPlaying }) => {
    if (!isPlaying) patience = PATIENCE[player.status === 'loading' ? 'stalled' : 'paused'];
  });
  // Whoever answers a call leaves the app, and may come back while they are still talking.
  const leaves = foreground.subscribe((state) => {
    if (state !== 'active' && stood > 1 && patience === PATIENCE.paused) silence();
  });
  const timer = setInterval(() => {
    // What is loading goes on by itself.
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
