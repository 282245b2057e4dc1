import type { PressedBubble } from '../messages/surroundings';

/** The height over which a shade fades out towards the bubble. */
export const FADE = 30;

/** The side of a picture on a screen of this width. */
export const unitOf = (screenWidth: number) => (screenWidth - 70) / 9;

/** The pictures grow one after the other. The first one has its size at once. */
export function scaleAt(progress: number, code: number): number {
  'worklet';
  const start = code / 9;
  return code === 1 ? 1 : Math.max(0, (progress - start) / (1 - start));
}

/**
 * The darkened areas above and below a bubble, and the upper edge of the drawer. All positions are
 * inside the list.
 */
export function placesAround(
  { top, height, hasReactions }: PressedBubble,
  list: { top: number; height: number },
  drawerHeight: number,
) {
  const y = top - list.top;
  return {
    above: Math.max(0, y - FADE),
    below: Math.max(0, list.height - y - height - FADE - (hasReactions ? 10 : 0)),
    drawer: Math.max(-10, Math.min(y - 10, list.height - drawerHeight)),
  };
}
