import { appEvents } from './appEvents';

/** The number of no player. */
const NOBODY = -1000;

export const stopAllVideos = () => appEvents.send('NewVideoStarting', { comp: NOBODY });
