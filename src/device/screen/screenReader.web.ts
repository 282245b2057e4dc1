import { keepRecent } from '../keepRecent';

const said: string[] = [];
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
  say(text: string) {
    keepRecent(said, text);
    liveRegion().textContent = text;
  },
  /** Does nothing: a browser reads out a message by itself, because of the role of its element. */
  alert(_text: string) {},
  /** Test handle: the latest texts that `say` got. */
  said,
};
