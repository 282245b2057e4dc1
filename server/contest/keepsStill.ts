import type { World } from '../world';

/**
 * Whether a made-up viewer, such as Vera, no longer answers messages, invitations, cards and quiz
 * games by themselves. That is so while a director holds the show, and once somebody has signed in
 * as this viewer.
 */
export const keepsStill = (world: World, userId: string): boolean =>
  world.show.isHeld || !!world.viewers.find(userId)?.udid;
