import { useEffectEvent, useLayoutEffect } from 'react';

import { leaveTopmost } from './useModality.web';
import type { UseWayBack, WayBack } from './wayBack.types';

/**
 * A browser keeps only 50 entries in its history. When there are more, it forgets the oldest, also
 * those that lead out of the app. So the app makes no more entries than this. If it has more pages,
 * only the latest ones have an entry.
 */
const MOST = 40;
/** If Back has so few entries left, but more pages, the current page moves to a later entry. */
const FEW = 5;

const ways = new Set<() => void>();

/** All pages share one address. So the app numbers the browser's entries, to tell them apart. */
const numberOf = (state: unknown): number => Number(Reflect.get(Object(state), 'place')) || 0;

export const wayBack: WayBack = {
  leadThrough(history) {
    const browser = window.history;
    let here = numberOf(browser.state);
    // The first page gets an entry before it, so that Back can close what is open there. The
    // entries from before a reload don't open their pages again: these may have been another
    // viewer's.
    let first = here + 1;
    let last = here;
    let isMoving = false;

    /**
     * The number of the current page's entry. `first` is that of the first page. At 0 or below, the
     * first page has no entry any more.
     */
    function placeOfPage() {
      const { index } = history;
      if (first + index > MOST) first = MOST - index;
      if (first < 1 && first + index <= FEW) first = Math.min(1, MOST / 2 - index);
      return first + index;
    }

    /**
     * Brings the browser to the entry of the current page. The browser moves only some time after
     * `go`, and then sends "popstate".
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
     * Goes back to what the tab showed before the app. If the viewer stays, because there was
     * nothing, or comes back, their first touch makes new entries, so that Back can close what they
     * open.
     */
    function leave() {
      window.addEventListener('pointerdown', follow, { once: true });
      browser.go(-here || -1);
    }

    browser.replaceState({ place: here }, '');
    follow();
    let { index } = history;
    history.listen(() => {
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
