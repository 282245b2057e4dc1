import { createListeners } from '../createListeners';

export interface Layer {
  element: HTMLElement;
  leave: (isBack?: boolean) => void;
}

const layers = new Set<Layer>();
let muted: HTMLElement[] = [];
/** Told whenever a layer may have covered or uncovered something. */
export const coverings = createListeners<void>();

export const follows = (one: Node, other: Node) =>
  !!(other.compareDocumentPosition(one) & Node.DOCUMENT_POSITION_FOLLOWING);

/**
 * The layer on top: the last one in the page, whichever was opened first. Layers in hidden screens
 * don't count.
 */
export const topmost = () =>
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

export function addLayer(layer: Layer): () => void {
  layers.add(layer);
  layer.element.tabIndex = -1;
  layer.element.style.outline = 'none';
  muteTheRest();
  return () => void (layers.delete(layer) && muteTheRest());
}
