import { useEffectEvent, useLayoutEffect } from 'react';

import { leaveTopmost } from './useModality.web';
import type { UseWayBack, WayBack } from './wayBack.types';

/**
 * A browser keeps 50 entries, and forgets the oldest: also those that lead out of the app. So with
 * more pages than this, the app's entries stand for its latest ones.
 */
const MOST = 40;
/** With so few entries left, they get new pages to stand for before the next press of Back. */
const FEW = 5;

const ways = new Set<() => void>();

/** The pages share one address. Each entry of the browser only has its number among those of the app. */
const numberOf = (state: unknown): number => Number(Reflect.get(Object(state), 'place')) || 0;

export const wayBack: WayBack = {
  leadThrough(history) {
    const browser = window.history;
    let here = numberOf(browser.state);
    // The first page gets an entry before it, so that Back can close what is open there. What a
    // reload leaves behind isn't opened again: it may have been another viewer's.
    let first = here + 1;
    let last = here;
    let isMoving = false;

    /** The place of the app's page. `first` isn't above 0 while there are more pages than entries. */
    function placeOfPage() {
      const { index } = history;
      if (first + index > MOST) first = MOST - index;
      if (first < 1 && first + index <= FEW) first = Math.min(1, MOST / 2 - index);
      return first + index;
    }

    /** Brings the browser to the app's page. It moves some time after it was told to. */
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
     * Goes past the first entry of all. If the tab began with it, the browser itself leaves next time.
     * Whoever stays or comes back opens things that Back must close.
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
