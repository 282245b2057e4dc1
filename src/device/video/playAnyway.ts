/** What `playAnyway` uses of an HTML video. */
interface Playable {
  muted: boolean;
  play(): Promise<void>;
}

/**
 * Plays a video, without its sound if need be: until somebody has touched the page, a browser may
 * refuse to play any sound.
 */
export const playAnyway = (video: Playable, onSoundRefused?: () => void): Promise<void> =>
  video.play().catch((error: Error) => {
    if (error.name !== 'NotAllowedError') throw error;
    video.muted = true;
    onSoundRefused?.();
    return video.play();
  });
