const MENU_CLOSES = 200;
const BLOCK = 500;
const LONG_BLOCK = 2000;

interface Surroundings {
  navigate: (path: string) => void;
  /** Whether the viewer needs a guardian's approval for a path. */
  isClosed: (path: string) => boolean;
  askGuardian: () => void;
}

/**
 * Leads from the bar to a screen. It waits until the menu has closed, and ignores a second event of
 * the same tap. Of several presses during the wait, the last one counts.
 */
export function createGo({ navigate, isClosed, askGuardian }: Surroundings) {
  let isBlocked = false;
  let pending: ReturnType<typeof setTimeout> | undefined;

  function leave(path: string) {
    isBlocked = true;
    setTimeout(() => (isBlocked = false), path === '/' ? LONG_BLOCK : BLOCK);
    navigate(path);
  }

  return {
    /** `closeMenu` returns whether a menu was open. */
    go(path: string, closeMenu: () => boolean) {
      if (isClosed(path)) return askGuardian();
      if (isBlocked) return;
      const wasOpen = closeMenu();
      clearTimeout(pending);
      pending = setTimeout(() => leave(path), wasOpen ? MENU_CLOSES : 0);
    },
    cancel: () => clearTimeout(pending),
  };
}
