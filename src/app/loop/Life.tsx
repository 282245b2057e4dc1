import { useEffect } from 'react';

import { globalStore } from '@/core/store/globalStore';
import { startMainLoop } from './mainLoop';

/** The main loop, for as long as a signed-in user's screens stand. It draws nothing. */
export function Life() {
  useEffect(() => startMainLoop(globalStore), []);
  return null;
}
