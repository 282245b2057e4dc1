import type { View } from 'react-native';

import { keepRecent } from '../keepRecent';

const said: string[] = [];

/**
 * How long a text stays. A screen reader may first end another one, but who reads the page later
 * mustn't find what was true before.
 */
const UNTIL_READ = 3000;

/**
 * A browser's screen reader reads out what is added to this element, but only if the element was
 * there before.
 */
const region = document.body.appendChild(document.createElement('div'));
region.setAttribute('aria-live', 'polite');
// At the top, because below the app it would let the page scroll.
region.style.cssText =
  'position:fixed;top:0;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
// An open dialog silences everything else (`aboveLayers`).
region.dataset.aboveLayers = 'true';

export const screenReader = {
  say(text: string, _how?: { waits: boolean }) {
    keepRecent(said, text);
    const line = region.appendChild(document.createElement('div'));
    line.textContent = text;
    setTimeout(() => line.remove(), UNTIL_READ);
  },
  /** Gives the focus to a view, which needs a `tabIndex`. */
  leadTo: (find: () => View | null) =>
    void setTimeout(() => (find() as HTMLElement | null)?.focus({ preventScroll: true })),
  /** Does nothing: a browser reads out a message by itself, because of the role of its element. */
  alert(_text: string) {},
  /** Test handle: the latest texts that `say` got. */
  said,
};
