import { changeLife } from './life';
import { isAndroid, part, tellCode, turn } from './phone';

/** Stands in for the native code of React Native's `Linking`. */

export const playedLinks = part('links', () => ({
  /**
   * The link that has opened the app. If the app restarts its code, it gets the same link again.
   */
  opener: null as string | null,
}));

export const Links = {
  addListener() {},
  removeListeners() {},
  async getInitialURL() {
    await turn();
    return playedLinks.opener;
  },
  canOpenURL: async () => true,
  openURL: turn,
  openSettings: turn,
};

/**
 * The viewer follows a link while the app runs. From then on, Android says that this link has
 * opened the app.
 */
export function followLink(url: string): void {
  if (isAndroid()) playedLinks.opener = url;
  tellCode('url', { url });
  changeLife('active');
}
