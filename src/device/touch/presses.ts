import { openLayers } from '../screen/openLayers';
import { isTooSoon, noteTouch } from './arrivals';
import { fingers } from './fingers';
import type { Presses } from './presses.types';

/**
 * On a phone, each control itself ignores a press that comes too soon after the control appeared. A
 * view around all controls can't do that: if it took the touches, the lists in it wouldn't scroll.
 */
export const presses: Presses = {
  hearTouch: noteTouch,
  notTooSoon: (onPress) =>
    onPress &&
    ((event) => {
      // Without a finger on the screen, a screen reader has pressed. That is never too soon.
      if (fingers.areDown()) {
        const { pageX: x, pageY: y } = event.nativeEvent;
        if (isTooSoon(event.target, { x, y })) return;
      }
      openLayers.notePress(event);
      onPress(event);
    }),
  noted: (handler) =>
    handler
      ? (event) => {
          openLayers.notePress(event);
          handler(event);
        }
      : undefined,
};
