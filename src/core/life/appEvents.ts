import { createListeners } from '@/device/createListeners';

/** Called with the number of a player that starts a video. All other players then stop. */
export const newVideoStarting = createListeners<number>();

/** No video player has this number. */
export const NOBODY = -1000;

/** Called when a screen can't be drawn, and a message stands in its place. */
export const screenFailed = createListeners<void>();

export const stopAllVideos = () => newVideoStarting.tell(NOBODY);
