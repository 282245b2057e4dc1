import { topmost } from './openLayers.web';

export const STOPS = 'a[href], button, input, select, textarea, [tabindex]';

/**
 * The `opener` of a layer that is just closing. If another layer opens in its place, the new layer
 * gets the same `opener`, so that the focus returns there in the end.
 */
let handedOn: Element | null = null;
/**
 * The element that had the focus before the current one. A field in a new layer may take the focus
 * before the layer opens. Then this element is the layer's `opener`, not the field.
 */
let focusedBefore: Element | null = null;
/** The element that has or had the focus, and all that are around it. */
export let focusPath: EventTarget[] = [];
/** What `regainFocus` has chosen last. A page that shows a moment later is a better place. */
let stopgap: HTMLElement | null = null;
/**
 * Whether a finger or a mouse has pressed last. Then a lost focus disturbs nobody, but a list would
 * keep the row that gets it, and a clip in that row would go on unseen.
 */
let isByHand = false;

document.addEventListener('keydown', () => void (isByHand = false), true);
document.addEventListener('pointerdown', () => void (isByHand = true), true);

document.addEventListener('focusin', (event) => {
  const { relatedTarget } = event;
  focusedBefore = relatedTarget instanceof Element ? relatedTarget : null;
  focusPath = event.composedPath();
});

export const isReached = (target: unknown): target is HTMLElement =>
  target instanceof HTMLElement &&
  target.getClientRects().length > 0 &&
  !target.matches(':disabled, [inert], [inert] *');

/**
 * If the element with the focus has left the screen or is disabled, gives the focus to `place`, or
 * to what was around that element in the open layer or the page. Otherwise, keys and screen readers
 * would begin again at the top.
 */
export function regainFocus(place?: unknown): void {
  if (isByHand) return;
  const { activeElement } = document;
  const isLost =
    activeElement === document.body
      ? focusPath[0] && !isReached(focusPath[0])
      : place && activeElement === stopgap;
  if (!isLost) return;
  const page = topmost()?.element ?? document.querySelector('main');
  const isAround = (one: unknown): one is HTMLElement => isReached(one) && !!page?.contains(one);
  const target = isReached(place) ? place : (focusPath.find(isAround) ?? page);
  if (target && target.tabIndex < 0) {
    target.tabIndex = -1;
    target.style.outline = 'none';
  }
  target?.focus({ preventScroll: true });
  stopgap = target;
}

// Wait until React has drawn everything: a new field may take the focus by itself.
document.addEventListener('focusout', ({ relatedTarget }) => {
  if (!relatedTarget) setTimeout(() => regainFocus());
});

const nameOf = (element: Element) => element.getAttribute('aria-label') ?? element.textContent;

/**
 * Finds the element that had the focus before a layer opened. It may have been drawn anew
 * meanwhile, as the bar is after an overlay. Then the new one is found by its name.
 */
function stillThere(opener: Element | null): Element | null | undefined {
  if (!opener || opener.isConnected) return opener;
  return [...document.querySelectorAll(STOPS)].find((stop) => nameOf(stop) === nameOf(opener));
}

/** Call it when a layer opens. Returns a function that gives the focus back. */
export function rememberFocus(isInLayer: boolean): () => void {
  const opener = handedOn ?? (isInLayer ? focusedBefore : document.activeElement);
  return () => {
    handedOn = opener;
    // After drawing a change, React puts the focus back where it was. So wait until it has.
    void Promise.resolve().then(() => {
      handedOn = null;
      const above = topmost()?.element;
      if (above?.contains(document.activeElement) && !above.contains(opener)) return;
      const back = stillThere(opener);
      const target = !above || (back && above.contains(back)) ? back : above;
      if (target instanceof HTMLElement) target.focus({ preventScroll: true });
    });
  };
}
