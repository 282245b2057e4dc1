/*
 * A finger can move every list. A mouse has only a wheel, which goes up and down and reaches only
 * what is under it. So a mouse also drags the rows that go sideways, and its wheel works beside the
 * column, too.
 */
import { column } from '../screen/column';

/** A pressed mouse that moves further than this doesn't press, but drags. */
const DRAG = 5;

/**
 * The row that a mouse can drag by this element. Rows that snap are left out: a browser would pull
 * them back during the drag.
 */
function rowAround(target: EventTarget | null): Element | null {
  let element = target instanceof Element ? target : null;
  for (; element; element = element.parentElement) {
    const { overflowX, scrollSnapType, touchAction } = getComputedStyle(element);
    // With such a `touchAction`, a slider or a card keeps sideways moves for itself.
    if (/^(none|pan-y)/.test(touchAction) || element.matches('input, textarea')) return null;
    if (/auto|scroll/.test(overflowX) && element.scrollWidth > element.clientWidth)
      return scrollSnapType === 'none' ? element : null;
  }
  return null;
}

function follow(row: Element, { clientX: start, clientY: startY }: PointerEvent): void {
  const { scrollLeft } = row;
  const press = new AbortController();
  const options = { capture: true, signal: press.signal };
  let x = start;
  let isDrag = false;
  const place = () => {
    if (isDrag) row.scrollLeft = scrollLeft + start - x;
  };

  window.addEventListener(
    'pointermove',
    ({ clientX, clientY, buttons }) => {
      // The main button, which counts 1, may have been released where the page didn't hear of it.
      if (buttons % 2 === 0) return press.abort();
      x = clientX;
      if (!isDrag && Math.hypot(x - start, clientY - startY) > DRAG) {
        isDrag = true;
        // When a list scrolls, React Native ends the press in it. A row at its end doesn't scroll.
        row.dispatchEvent(new Event('scroll'));
      }
      place();
    },
    options,
  );
  // When the mouse leaves the row, Safari scrolls it back, as if text were being selected.
  window.addEventListener('scroll', place, options);
  const prevent = (event: Event) => event.preventDefault();
  for (const type of ['selectstart', 'dragstart']) window.addEventListener(type, prevent, options);
  window.addEventListener(
    'click',
    (event) => {
      if (!isDrag) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    },
    options,
  );
  // If there is a click, it comes before the timeout.
  window.addEventListener('pointerup', () => void setTimeout(() => press.abort()), options);
}

window.addEventListener(
  'pointerdown',
  (event) => {
    const { pointerType, button, target } = event;
    const row = pointerType === 'mouse' && button === 0 && rowAround(target);
    if (row) follow(row, event);
  },
  true,
);

/** Whether an element can still scroll down, or up if `by` is negative. */
function canScroll(element: Element, by: number): boolean {
  const { scrollTop, scrollHeight, clientHeight } = element;
  const room = by < 0 ? scrollTop : scrollHeight - clientHeight - scrollTop;
  return room >= 1 && /auto|scroll/.test(getComputedStyle(element).overflowY);
}

/** What is in the column's middle or, if that is out of sight, at the window's nearest edge. */
function inTheMiddle(): Element | null {
  const middle = column.corner().y + column.size().height / 2;
  const y = Math.max(0, Math.min(middle, window.innerHeight - 1));
  return document.elementFromPoint(window.innerWidth / 2, y);
}

/** The list around an element that can still scroll that way. */
function listAround(target: EventTarget | null, by: number): Element | null {
  let element = target instanceof Element ? target : null;
  while (element && element !== document.body && !canScroll(element, by))
    element = element.parentElement;
  return element === document.body ? null : element;
}

// The browser itself scrolls the list under the mouse or, where there is none, the body. The body
// scrolls if the window is too low for the column.
window.addEventListener(
  'wheel',
  (event) => {
    // Read `deltaMode` nowhere: Firefox would then count `deltaY` in lines.
    const { target, clientY, deltaX, deltaY, ctrlKey, shiftKey } = event;
    // With Ctrl the wheel zooms, with Shift it scrolls sideways.
    const isVertical = !ctrlKey && !shiftKey && Math.abs(deltaY) > Math.abs(deltaX);
    if (!isVertical || event.defaultPrevented) return;
    const { body } = document;
    if (target === body) {
      listAround(inTheMiddle(), deltaY)?.scrollBy(0, deltaY);
    } else if (canScroll(body, deltaY)) {
      const list = listAround(target, deltaY);
      // On the way up, the list must stay under the mouse, or the wheel would no longer reach it.
      const most = list && Math.ceil(list.getBoundingClientRect().top - clientY);
      if (most !== null) body.scrollBy(0, Math.max(deltaY, most));
    }
  },
  { passive: true },
);
