const MENU_CLOSES = 200;
const BLOCK = 500;
const LONG_BLOCK = 2000;

interface Surroundings {
  navigate: (path: string) => void;
  /** Whether the viewer needs a guardian's approval for a path. */
  isClosed: (path: string) => boolean;
  /** Asks for that approval. If it comes, this opens the path. */
  askGuardian: (path: string) => void;
}

/**
 * Opens the screen that the viewer has chosen in the bar or its menu, once the menu has closed. If
 * they choose another one before that, only the last choice counts. After a screen has opened,
 * presses are ignored for a moment, because one tap may come as two events.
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
      if (isClosed(path)) return askGuardian(path);
      if (isBlocked) return;
      const wasOpen = closeMenu();
      clearTimeout(pending);
      pending = setTimeout(() => leave(path), wasOpen ? MENU_CLOSES : 0);
    },
    cancel: () => clearTimeout(pending),
  };
}
