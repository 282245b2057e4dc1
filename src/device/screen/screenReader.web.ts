import type { View } from 'react-native';

import { keepRecent } from '../keepRecent';

const said: string[] = [];

/** Texts that follow each other this fast stay side by side, or only the last one would be read. */
const MOMENT = 1000;
let latest = -Infinity;

/**
 * A browser's screen reader reads out what is added to this element, but only if the element was
 * there before.
 */
const region = document.body.appendChild(document.createElement('div'));
region.setAttribute('aria-live', 'polite');
region.style.cssText =
  'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
// An open dialog silences everything else (`aboveLayers`).
region.dataset.aboveLayers = 'true';

export const screenReader = {
  say(text: string) {
    keepRecent(said, text);
    const now = performance.now();
    if (now - latest > MOMENT) region.replaceChildren();
    latest = now;
    region.appendChild(document.createElement('div')).textContent = text;
  },
  /** Gives the focus to a view, which needs a `tabIndex`. */
  leadTo: (find: () => View | null) =>
    void setTimeout(() => (find() as HTMLElement | null)?.focus({ preventScroll: true })),
  /** Does nothing: a browser reads out a message by itself, because of the role of its element. */
  alert(_text: string) {},
  /** Test handle: the latest texts that `say` got. */
  said,
};
