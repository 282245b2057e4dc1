import type { PressedBubble } from '../messages/surroundings';

/** Over this height a shade fades out towards the bubble. */
export const FADE = 30;

/** The side of one picture on a screen of some width. */
export const unitOf = (screenWidth: number) => (screenWidth - 70) / 9;

/** The pictures grow in one after the other; the first is there at once. */
export function scaleAt(progress: number, code: number): number {
  'worklet';
  const start = code / 9;
  return code === 1 ? 1 : Math.max(0, (progress - start) / (1 - start));
}

/** What is darkened above and below a bubble, and where the drawer's top is, all within the list. */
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
