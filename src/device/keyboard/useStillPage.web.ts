import { useEffect } from 'react';

const sight = window.visualViewport;
/** How many views keep their field above the open keyboard. */
let users = 0;

/**
 * When the keyboard opens, Chrome on Android moves what is visible of the page down to the field,
 * and only `scrollIntoView` moves it back. An iPhone scrolls the page itself.
 */
function showTop() {
  if (!sight?.offsetTop || window.scrollY || sight.scale > 1) return;
  document.documentElement.scrollIntoView();
}

sight?.addEventListener('scroll', () => void (users && showTop()));

export function useStillPage(keyboardHeight: number): void {
  useEffect(() => {
    if (!keyboardHeight) return;
    users++;
    window.scrollTo(0, 0);
    showTop();
    return () => void users--;
  }, [keyboardHeight]);
}
