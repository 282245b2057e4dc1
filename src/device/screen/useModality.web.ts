import { useEffectEvent, useLayoutEffect, useSyncExternalStore } from 'react';

import { createListeners } from '../createListeners';
import type { Covering, Escape, IsCovered, Modality } from './useModality.types';

interface Layer {
  element: HTMLElement;
  leave: () => void;
  goBack: () => void;
  /** The element that had the focus before the layer opened. */
  opener: Element | null;
}

const STOPS = 'a[href], button, input, select, textarea, [tabindex]';

const layers = new Set<Layer>();
const escapes = new Set<() => void>();
let muted: HTMLElement[] = [];
/**
 * The `opener` of a layer that is just closing. If another layer opens in its place, the new layer
 * gets the same `opener`, so that the focus returns there in the end.
 */
let handedOn: Element | null = null;
/**
 * The element that had the focus before the current one. A field in a new layer may take the focus
 * before `open` runs. Then this element is the layer's `opener`, not the field.
 */
let focusedBefore: Element | null = null;
/** The element that has or had the focus, and all that are around it. */
let focusPath: EventTarget[] = [];
/** What `regainFocus` has chosen last. A page that shows a moment later is a better place. */
let stopgap: HTMLElement | null = null;
/**
 * Whether a finger or a mouse has pressed last. Then a lost focus disturbs nobody, but a list would
 * keep the row that gets it, and a clip in that row would go on unseen.
 */
let isByHand = false;
/** Told whenever a layer may have covered or uncovered something. */
const coverings = createListeners<void>();

const follows = (one: Node, other: Node) =>
  !!(other.compareDocumentPosition(one) & Node.DOCUMENT_POSITION_FOLLOWING);

/**
 * The layer on top: the last one in the page, whichever was opened first. Layers in hidden screens
 * don't count.
 */
const topmost = () =>
  [...layers]
    .filter(({ element }) => element.getClientRects().length > 0)
    .sort((one, other) => (follows(one.element, other.element) ? 1 : -1))
    .at(-1);

const newcomers = new MutationObserver(muteTheRest);

/**
 * Keeps keys, pointers and screen readers in the topmost layer, and in banners above it
 * (`aboveLayers`).
 */
function muteTheRest(): void {
  newcomers.disconnect();
  for (const element of muted) element.inert = false;
  muted = [];
  let inner = topmost()?.element;
  for (; inner?.parentElement && inner !== document.body; inner = inner.parentElement) {
    newcomers.observe(inner.parentElement, { childList: true });
    for (const beside of inner.parentElement.children) {
      if (beside === inner || !(beside instanceof HTMLElement) || beside.inert) continue;
      if (beside.dataset.aboveLayers && follows(beside, inner)) continue;
      beside.inert = true;
      muted.push(beside);
    }
  }
  coverings.tell();
}

/** Keeps Tab inside the layer: after the last element comes the first. */
function goRound(event: KeyboardEvent, element: HTMLElement): void {
  const stops = [...element.querySelectorAll<HTMLElement>(STOPS)].filter(
    (stop) =>
      stop.tabIndex >= 0 &&
      !stop.matches(':disabled, [inert], [inert] *') &&
      stop.getClientRects().length > 0,
  );
  // A field that closes the keyboard gives up the focus, but Tab still goes on from there.
  const { activeElement, body } = document;
  const [last] = focusPath;
  const here = activeElement === body && last instanceof Node ? last : activeElement;
  const isAhead = (stop: Node) =>
    !!here && (event.shiftKey ? follows(here, stop) : follows(stop, here));
  if (element.contains(here) && stops.some(isAhead)) return;
  event.preventDefault();
  (stops.at(event.shiftKey ? -1 : 0) ?? element).focus();
}

// Listen in the capture phase, because text fields stop their key events.
document.addEventListener(
  'keydown',
  (event) => {
    isByHand = false;
    if (event.key === 'Tab') {
      const layer = topmost();
      if (layer) goRound(event, layer.element);
    } else if (event.key === 'Escape' && !event.repeat && !event.isComposing) {
      (topmost()?.leave ?? [...escapes].at(-1))?.();
    }
  },
  true,
);

document.addEventListener('pointerdown', () => void (isByHand = true), true);

document.addEventListener('focusin', (event) => {
  const { relatedTarget } = event;
  focusedBefore = relatedTarget instanceof Element ? relatedTarget : null;
  focusPath = event.composedPath();
});

const isReached = (target: unknown): target is HTMLElement =>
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

function returnFocus(opener: Element | null): void {
  const above = topmost()?.element;
  if (above?.contains(document.activeElement) && !above.contains(opener)) return;
  const back = stillThere(opener);
  const target = !above || (back && above.contains(back)) ? back : above;
  if (target instanceof HTMLElement) target.focus({ preventScroll: true });
}

/**
 * Called when the viewer presses the browser's back button. Closes the topmost layer, unless that
 * ignores the button. Returns false if no layer is open.
 */
export function leaveTopmost(): boolean {
  const layer = topmost();
  layer?.goBack();
  return !!layer;
}

function open({ element, ...ways }: Omit<Layer, 'opener'>): () => void {
  const hasFocus = element.contains(document.activeElement);
  const opener = handedOn ?? (hasFocus ? focusedBefore : document.activeElement);
  const layer = { element, ...ways, opener };
  layers.add(layer);
  muteTheRest();
  element.tabIndex = -1;
  element.style.outline = 'none';
  if (!hasFocus && topmost() === layer) element.focus({ preventScroll: true });

  return () => {
    layers.delete(layer);
    muteTheRest();
    handedOn = opener;
    // After drawing a change, React puts the focus back where it was. So wait until it has.
    void Promise.resolve().then(() => {
      handedOn = null;
      returnFocus(opener);
    });
  };
}

export const useModality: Modality = (layer, isOpen, leave, ignoresBack) => {
  const onEscape = useEffectEvent(leave);
  const onBack = useEffectEvent(() => ignoresBack || leave());
  useLayoutEffect(() => {
    const element: unknown = layer.current;
    if (isOpen && element instanceof HTMLElement)
      return open({ element, leave: () => onEscape(), goBack: () => void onBack() });
  }, [layer, isOpen]);
};

/** Here, the opener takes back a lost focus by itself (`regainFocus`). */
export const useWayToOpener = () => {};

export const useCovering: Covering = (view) => () => {
  const element: unknown = view.current;
  return element instanceof HTMLElement && !!element.closest('[inert]');
};

export const useIsCovered: IsCovered = (view) =>
  useSyncExternalStore(coverings.add, useCovering(view));

export const useEscape: Escape = (leave, isOpen = true) => {
  const onEscape = useEffectEvent(leave);
  useLayoutEffect(() => {
    if (!isOpen) return;
    const escape = () => onEscape();
    escapes.add(escape);
    return () => void escapes.delete(escape);
  }, [isOpen]);
};

export const aboveLayers: object = { dataSet: { aboveLayers: true } };
