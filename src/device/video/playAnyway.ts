/** What both video views need of their HTML element. */
interface Playable {
  muted: boolean;
  play(): Promise<void>;
}

/** Until somebody has touched the page, a video may play only without sound. */
export const playAnyway = (video: Playable, onSoundRefused?: () => void): Promise<void> =>
  video.play().catch((error: Error) => {
    if (error.name !== 'NotAllowedError') throw error;
    video.muted = true;
    onSoundRefused?.();
    return video.play();
  });
