import type { World } from '../world';

/**
 * Whether a made-up viewer, such as Vera, does nothing. Usually these viewers answer messages,
 * invitations and quiz games by themselves. All of them stop while a director holds the show. One
 * of them stops once somebody has signed in as that viewer.
 */
export const keepsStill = (world: World, userId: string): boolean =>
  world.show.isHeld || !!world.viewers.find(userId)?.udid;
