import type { World } from '../world';

/** A seeded viewer acts unasked, but not while the show is held, nor once somebody is that viewer. */
export const keepsStill = (world: World, userId: string): boolean =>
  world.show.isHeld || !!world.viewers.find(userId)?.udid;
