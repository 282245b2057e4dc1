import { getHistory, pageOpened } from '../navigation/globalHistory';
import { addWarning } from '../notices/notices';
import type { Action } from '../store/actions';
import { globalStore } from '../store/globalStore';
import type { PromptRecord } from './lifeActions';

/** The screen on which the viewer has begun something, and which should tell how it ended. */
export interface AskingScreen {
  /** false while the viewer is on another page, or something covers this one. */
  isOpen(): boolean;
  /**
   * Returns `prompt` while the screen is open. Later it returns a banner with the same text: the
   * viewer may be voting, and a prompt would cover the heart under their finger.
   */
  tell(prompt: Action<PromptRecord>): Action;
}

const screenThat = (isOpen: () => boolean): AskingScreen => ({
  isOpen,
  tell: (prompt) => {
    const { mess } = prompt.data;
    const isWords = typeof mess === 'string';
    return isOpen() || !isWords ? prompt : addWarning({ body: mess, timed: true });
  },
});

const place = () => {
  const { overlay, chatoverlay } = globalStore.getState().life;
  return [getHistory().location?.pathname, overlay, !!chatoverlay];
};

/**
 * The screen that the viewer sees now. After a press, call it before the first `await`: later,
 * another screen may be open.
 */
export function screenNow(): AskingScreen {
  const own = place();
  return screenThat(() => place().every((part, at) => part === own[at]));
}

/**
 * Any page whose path begins with `path`, unless something covers it. For news that belongs to a
 * part of the app and to no single screen, such as the outcome of a change that was made before a
 * restart.
 */
export const screensBelow = (path: string): AskingScreen =>
  screenThat(() => {
    const [pathname = '', ...covers] = place();
    return String(pathname).startsWith(path) && !covers.some(Boolean);
  });

/**
 * For what the app does by itself. No screen has begun it, so `tell` makes a banner of each text.
 */
export const noScreen: AskingScreen = screenThat(() => false);

/**
 * Calls `leave` once, when the screen isn't open any more. Returns a function that ends the wait.
 */
export function whenLeft({ isOpen }: AskingScreen, leave: () => void): () => void {
  const look = () => {
    if (isOpen()) return;
    end();
    leave();
  };
  const watches = [pageOpened.add(look), globalStore.subscribe(look)];
  const end = () => watches.forEach((stop) => stop());
  return end;
}
