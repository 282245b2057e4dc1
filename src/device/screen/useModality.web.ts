import { useEffectEvent, useLayoutEffect, useSyncExternalStore } from 'react';

import { focusPath, isReached, rememberFocus, STOPS } from './lostFocus.web';
import { addLayer, coverings, follows, topmost } from './openLayers.web';
import type { Covering, Escape, IsCovered, Modality } from './useModality.types';

const escapes = new Set<() => void>();
/** Whether the viewer has pressed anything since a layer last opened. */
let hasPressed = false;
/** When a layer has last closed by itself. */
let closedAt = -Infinity;
/** An Escape that was meant for such a layer may come this much later. */
const LATE = 1000;

/** Keeps Tab inside the layer: after the last element comes the first. */
function goRound(event: KeyboardEvent, element: HTMLElement): void {
  const stops = [...element.querySelectorAll<HTMLElement>(STOPS)].filter(
    (stop) => stop.tabIndex >= 0 && isReached(stop),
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
    if (event.key === 'Tab') {
      const layer = topmost();
      if (layer) goRound(event, layer.element);
    } else if (event.key === 'Enter') {
      // Enter on the layer itself does nothing. In a field, it may close the layer.
      hasPressed ||= event.target !== topmost()?.element;
    } else if (event.key === 'Escape' && !event.repeat && !event.isComposing) {
      if (performance.now() - closedAt < LATE) return;
      hasPressed = true;
      (topmost()?.leave ?? [...escapes].at(-1))?.();
    }
  },
  true,
);

document.addEventListener('click', () => void (hasPressed = true), true);

/**
 * Called when the viewer presses the browser's back button. Closes the topmost layer, unless that
 * ignores the button. Returns false if no layer is open.
 */
export function leaveTopmost(): boolean {
  const layer = topmost();
  hasPressed = true;
  layer?.leave(true);
  return !!layer;
}

export const useModality: Modality = (view, isOpen, leave, ignoresBack) => {
  const onLeave = useEffectEvent((isBack?: boolean) => (isBack && ignoresBack) || leave());
  useLayoutEffect(() => {
    const element: unknown = view.current;
    if (!isOpen || !(element instanceof HTMLElement)) return;
    const returnFocus = rememberFocus(element);
    const layer = { element, leave: (isBack?: boolean) => void onLeave(isBack) };
    const remove = addLayer(layer);
    hasPressed = false;
    if (topmost() === layer && !element.contains(document.activeElement))
      element.focus({ preventScroll: true });
    return () => {
      if (!hasPressed && topmost() === layer) closedAt = performance.now();
      remove();
      returnFocus();
    };
  }, [view, isOpen]);
};

/** Here, `useEscape` does that. */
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
    const returnFocus = rememberFocus();
    return () => {
      escapes.delete(escape);
      returnFocus();
    };
  }, [isOpen]);
};

export const aboveLayers: object = { dataSet: { aboveLayers: true } };
