import { isTooSoon, noteTouch } from './arrivals';
import { fingers } from './fingers';
import type { Presses } from './presses.types';

/**
 * On a phone, each control itself ignores a press that comes too soon. If a view around the
 * controls took the touch, the lists inside that view wouldn't scroll.
 */
export const presses: Presses = {
  hearTouch: noteTouch,
  notTooSoon: (onPress) =>
    onPress &&
    ((event) => {
      // A screen reader presses without a finger.
      if (fingers.areDown()) {
        const { pageX: x, pageY: y } = event.nativeEvent;
        if (isTooSoon(event.target, { x, y })) return;
      }
      onPress(event);
    }),
};
