import { createListeners } from '../createListeners';
import { keepRecent } from '../keepRecent';

const listeners = createListeners<boolean>();
const said: string[] = [];
let isOn = false;
let region: HTMLElement | undefined;

/** A browser's screen reader reads out what changes in this element. */
function liveRegion(): HTMLElement {
  if (region) return region;
  region = document.createElement('div');
  region.setAttribute('aria-live', 'polite');
  region.style.cssText =
    'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  return document.body.appendChild(region);
}

export const screenReader = {
  isOn: async () => isOn,
  subscribe: listeners.add,
  say(text: string) {
    keepRecent(said, text);
    liveRegion().textContent = text;
  },
  /** Does nothing, because a browser reads out by itself what has the role "alert". */
  alert(_text: string) {},
  /** Test handle: browsers don't tell whether a screen reader is on. */
  set(now: boolean) {
    isOn = now;
    listeners.tell(now);
  },
  /** Test handle: what a phone would have read out. */
  said,
};
