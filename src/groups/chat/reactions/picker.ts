import type { PressedBubble } from '../messages/surroundings';

/**
 * While the viewer chooses a reaction, the rest of the chat is darkened. Towards the pressed
 * bubble, the darkness fades out over this height.
 */
export const FADE = 30;

/** The width and height of a reaction's picture, on a screen of this width. */
export const unitOf = (screenWidth: number) => (screenWidth - 70) / 9;

/**
 * The reactions' pictures begin to grow one after the other. The first one has its full size at
 * once.
 */
export function scaleAt(progress: number, code: number): number {
  'worklet';
  const start = code / 9;
  return code === 1 ? 1 : Math.max(0, (progress - start) / (1 - start));
}

/**
 * Where the dark areas and the drawer with the reactions go, around the pressed bubble. `above` and
 * `below` are the heights of the dark areas, without the strips in which they fade out. `drawer` is
 * the distance from the top of the list to the drawer.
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
