import type { World } from '../world';

/**
 * The seed's viewers do things by themselves, but not while the show is held, nor once somebody has
 * signed in as them.
 */
export const keepsStill = (world: World, userId: string): boolean =>
  world.show.isHeld || !!world.viewers.find(userId)?.udid;
