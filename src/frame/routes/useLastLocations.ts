import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';

import { stopAllVideos } from '@/core/life/appEvents';

const MOST = 3;

/**
 * The last paths, oldest first. A new one is added after its screen was drawn once, so that the
 * screen can see where the viewer came from.
 */
export function useLastLocations(): string[] {
  const location = useLocation();
  const [paths, setPaths] = useState<string[]>([]);
  useEffect(() => {
    stopAllVideos();
    // eslint-disable-next-line react-hooks/set-state-in-effect -- draws twice on purpose, see above
    setPaths((before) => [...before, location.pathname].slice(-MOST));
    // A location is a new object at each visit, so a second visit to the same path counts too.
  }, [location]);
  return paths;
}
