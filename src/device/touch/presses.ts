import { isTooSoon } from './arrivals';
import type { Presses } from './presses.types';

/** On a phone a press goes to the view that took the touch. A screen reader's comes without one. */
export const presses: Presses = {
  mustTake: ({ target, nativeEvent: { pageX: x, pageY: y } }) => isTooSoon(target, { x, y }),
};
