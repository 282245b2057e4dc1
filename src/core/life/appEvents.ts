import { createListeners } from '@/device/createListeners';

/** Every video player stops, save the one whose number this is. */
export const newVideoStarting = createListeners<number>();

/** No player has this number. */
export const NOBODY = -1000;

export const stopAllVideos = () => newVideoStarting.tell(NOBODY);
