import { createListeners } from '@/device/createListeners';

/** Every video player stops, except the one with this number. */
export const newVideoStarting = createListeners<number>();

/** No player has this number. */
export const NOBODY = -1000;

/** A screen can't be drawn. Its place has a card that says so. */
export const screenFailed = createListeners<void>();

export const stopAllVideos = () => newVideoStarting.tell(NOBODY);
