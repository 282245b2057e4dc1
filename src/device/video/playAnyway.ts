/** What both of the browser's views need of their element. */
interface Playable {
  muted: boolean;
  play(): Promise<void>;
}

/** A page that nobody has touched yet may play without sound only. */
export const playAnyway = (video: Playable, onSoundRefused?: () => void): Promise<void> =>
  video.play().catch((error: Error) => {
    if (error.name !== 'NotAllowedError') throw error;
    video.muted = true;
    onSoundRefused?.();
    return video.play();
  });
