import { topmost } from './openLayers.web';

export const STOPS = 'a[href], button, input, select, textarea, [tabindex]';

/** What had the focus when something opened. */
interface Opener {
  /** The element, and all that were around it. */
  path: EventTarget[];
  /** What had opened the dialog or the menu from which this one was opened. */
  before?: Opener;
}

/** The openers of all that is open, the latest one last. */
const openers = new Set<Opener>();
/**
 * The opener of a layer that is just closing. If another layer opens in its place, the new layer
 * gets the same opener, so that the focus returns there in the end.
 */
let handedOn: Opener | null = null;
/** The element that has or had the focus, and all that are around it. */
export let focusPath: EventTarget[] = [];
/**
 * The `focusPath` before the current one. A field in a new layer may take the focus before the
 * layer opens. Then this path leads to the layer's opener, not the field's.
 */
let pathBefore: EventTarget[] = [];
/**
 * What `giveFocus` has chosen, until anything else gets the focus. A page that shows a moment later
 * is a better place.
 */
let stopgap: HTMLElement | null = null;
/** Whether Tab was pressed after the last finger or mouse. Only then does the focus get a frame. */
let isTabbing = false;

document.addEventListener('keydown', ({ key }) => void (isTabbing ||= key === 'Tab'), true);
document.addEventListener(
  'pointerdown',
  () => {
    isTabbing = false;
    // A click on a text gives the focus to what is around it. If that were the whole page, keys
    // wouldn't scroll the list in it, and Tab would begin at the top.
    for (const element of document.querySelectorAll<HTMLElement>('[data-lent-focus]')) {
      delete element.dataset.lentFocus;
      element.removeAttribute('tabindex');
      element.style.outline = '';
    }
  },
  true,
);

document.addEventListener('focusin', (event) => {
  // The browser also tells of the same element again, when the viewer comes back to the window.
  if (event.target !== stopgap) stopgap = null;
  pathBefore = event.relatedTarget ? focusPath : [];
  focusPath = event.composedPath();
});

export const isReached = (target: unknown): target is HTMLElement =>
  target instanceof HTMLElement &&
  target.getClientRects().length > 0 &&
  !target.matches(':disabled, [inert], [inert] *');

/** Gives the focus to `place`, or to what is around it in the open layer or the page. */
function giveFocus(place: unknown, path: EventTarget[]): void {
  const page = topmost()?.element ?? document.querySelector('main');
  const isAround = (one: unknown): one is HTMLElement => isReached(one) && !!page?.contains(one);
  const target = isReached(place) ? place : (path.find(isAround) ?? page);
  if (target && target.tabIndex < 0) {
    if (!target.hasAttribute('tabindex')) target.dataset.lentFocus = 'true';
    target.tabIndex = -1;
    target.style.outline = 'none';
  }
  target?.focus({ preventScroll: true, focusVisible: isTabbing });
  stopgap = target;
}

/**
 * If the element with the focus has left the screen or is disabled, gives the focus to `place`, or
 * to what was around that element. Otherwise, keys and screen readers would begin again at the top.
 */
export function regainFocus(place?: unknown): void {
  const { activeElement } = document;
  const isLost =
    activeElement === document.body
      ? focusPath[0] && !isReached(focusPath[0])
      : place && activeElement === stopgap;
  if (isLost) giveFocus(place, focusPath);
}

let timer: ReturnType<typeof setTimeout> | undefined;

/** Waits until React has drawn everything: a new field may take the focus by itself. */
function regainSoon(): void {
  clearTimeout(timer);
  timer = setTimeout(regainFocus);
}

document.addEventListener('focusout', ({ relatedTarget }) => {
  if (!relatedTarget) regainSoon();
});

// When the element with the focus is removed, only Chrome sends "focusout". This runs at each change
// of the page, so it must stay cheap.
new MutationObserver(() => {
  const [last] = focusPath;
  if (document.activeElement === document.body && last instanceof Node && !last.isConnected)
    regainSoon();
}).observe(document.body, { childList: true, subtree: true });

const nameOf = (element: Element) => element.getAttribute('aria-label') ?? element.textContent;

/**
 * Finds the element that had the focus. If it has closed together with the dialog or the menu that
 * it was in, finds what had opened that. It may also have been drawn anew meanwhile, as the bar is
 * after an overlay. Then the new one is found by its name.
 */
function stillThere({ path: [element], before }: Opener): unknown {
  if (!(element instanceof Element) || element.isConnected) return element;
  if (before && !openers.has(before)) return stillThere(before);
  return [...document.querySelectorAll(STOPS)].find((stop) => nameOf(stop) === nameOf(element));
}

/**
 * Call it when something opens, with its element if that is a modal layer. Returns a function for
 * when it closes, which gives the focus back unless something else has it by then.
 */
export function rememberFocus(layer?: Element): () => void {
  const hasFocus = () => !!layer?.contains(document.activeElement);
  const isNowhere = () => document.activeElement === document.body;
  const path = hasFocus() ? pathBefore : isNowhere() ? [] : focusPath;
  const opener = (layer && handedOn) ?? { path, before: [...openers].at(-1) };
  openers.add(opener);
  return () => {
    openers.delete(opener);
    handedOn = opener;
    const formerStopgap = stopgap;
    // After drawing a change, React puts the focus back where it was. So wait until it has.
    void Promise.resolve().then(() => {
      handedOn = null;
      // If a finger or a mouse has opened it while nothing had the focus, nothing is lost. To focus
      // the whole page would take a phone's screen reader to its top.
      if (isNowhere() && !opener.path.length && !isTabbing) focusPath = [];
      else if (hasFocus() || isNowhere() || document.activeElement === formerStopgap)
        giveFocus(stillThere(opener), opener.path);
    });
  };
}
