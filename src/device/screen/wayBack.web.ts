import { useEffectEvent, useLayoutEffect } from 'react';

import { leaveTopmost } from './useModality.web';
import type { UseWayBack, WayBack } from './wayBack.types';

/**
 * The most entries that the app makes in the browser's history. If the viewer has come through more
 * pages, only the latest ones have an entry. A browser keeps only 50 entries. When there are more,
 * it forgets the oldest, also those that lead out of the app.
 */
const MOST = 40;
/**
 * If there are many pages, the earliest have no entry, and Back would leave the app before it
 * reaches them. So when the viewer has gone back to one of the first `FEW` entries, the current
 * page moves to a later entry. The entries before that one then stand for the earlier pages.
 */
const FEW = 5;

const ways = new Set<() => void>();

/** All pages share one address. So the app numbers the browser's entries, to tell them apart. */
const numberOf = (state: unknown): number => Number(Reflect.get(Object(state), 'place')) || 0;

export const wayBack: WayBack = {
  leadThrough(history) {
    const browser = window.history;
    let here = numberOf(browser.state);
    // The app was opened or reloaded at the entry `here` of the browser's history. The app's first
    // page gets a new entry after `here`. So Back on the first page doesn't leave the app at once,
    // but can close what is open on the page. If nothing is open, Back leaves the app. It never
    // leads to a page from before a reload, because that may have been another viewer's page.
    let first = here + 1;
    let last = here;
    let isMoving = false;

    /**
     * Returns the number of the current page's entry in the browser's history. The first page has
     * the number `first`, and each later page the next one. If `first` is below 1, the earliest
     * pages have no entry. See `MOST` and `FEW` for why this function may change `first`.
     */
    function placeOfPage() {
      const { index } = history;
      if (first + index > MOST) first = MOST - index;
      if (first < 1 && first + index <= FEW) first = Math.min(1, MOST / 2 - index);
      return first + index;
    }

    /**
     * Brings the browser to the current page's entry in its history, and makes that entry if it is
     * missing. After `go`, the browser moves only a moment later, and then sends "popstate". Until
     * then, `isMoving` is true.
     */
    function follow() {
      if (isMoving) return;
      const place = placeOfPage();
      if (place === here) return;
      if (place <= last) {
        isMoving = true;
        browser.go(place - here);
      } else {
        while (here < place) browser.pushState({ place: ++here }, '');
        last = here;
      }
    }

    /**
     * Leaves the app for the page that the tab showed before, if there was one. If the viewer is
     * still in the app, or returns to it, their next touch moves the browser forward again, to the
     * current page's entry. So Back can close what they open.
     */
    function leave() {
      window.addEventListener('pointerdown', follow, { once: true });
      browser.go(-here || -1);
    }

    browser.replaceState({ place: here }, '');
    follow();
    // The browser's Back passes over entries that were made before the viewer had pressed anything.
    // So it would leave the app, also while something is open on the first page. The first click
    // therefore gives the current page a new entry, before that click can open anything.
    const renew = () => {
      first++;
      follow();
    };
    window.addEventListener('click', renew, { capture: true, once: true });
    let { index } = history;
    history.listen(() => {
      // After a link to another page, the browser's Forward must lead nowhere. So `last` becomes
      // the entry before the new page, and `follow` makes a new one, which removes all later ones.
      //
      // If `history.index` is 0, the app's history has begun anew. Its first page then gets a new
      // entry (`first`), and Back no longer leads to the pages before.
      if (history.action === 'PUSH' && history.index !== index) {
        if (!history.index) first = here + 1;
        last = Math.min(last, first + history.index - 1);
      }
      ({ index } = history);
      follow();
    });

    window.addEventListener('popstate', ({ state }) => {
      const isBack = numberOf(state) < here;
      here = numberOf(state);
      if (isMoving) {
        isMoving = false;
      } else if (!leaveTopmost()) {
        const way = isBack && [...ways].at(-1);
        if (way) way();
        else if (here >= first) history.go(here - first - history.index);
        else if (isBack) return leave();
      }
      follow();
    });
  },
};

export const useWayBack: UseWayBack = (isActive, leave) => {
  const onBack = useEffectEvent(leave);
  useLayoutEffect(() => {
    if (!isActive) return;
    const way = () => onBack();
    ways.add(way);
    return () => void ways.delete(way);
  }, [isActive]);
};
