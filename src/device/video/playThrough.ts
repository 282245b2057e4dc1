import type { VideoPlayer } from 'expo-video';

import { foreground } from '../system/foreground';

const LOOK = 1000;
/** So many looks in a row. With a slow connection, an iPhone's player may stand for a moment too. */
const PATIENCE = 4;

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
  const timer = setInterval(() => {
    // What is loading goes on by itself.
    const stands =
      shouldPlay() &&
      !player.playing &&
      player.status === 'readyToPlay' &&
      foreground.state() === 'active';
    stood = stands ? stood + 1 : 0;
    if (stood < PATIENCE) return;
    if (!player.muted) {
      player.muted = true;
      onSoundRefused?.();
    }
    player.play();
  }, LOOK);
  return () => clearInterval(timer);
}
