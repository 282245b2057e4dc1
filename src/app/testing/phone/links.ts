import { changeLife } from './life';
import { isAndroid, part, tellCode, turn } from './phone';

/** The native halves of React Native's `Linking`. */

export const playedLinks = part('links', () => ({
  /** The link that has opened the app. Code that was restarted finds it again. */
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

/** The viewer follows a link while the app runs. Android then names it as what opened the app. */
export function followLink(url: string): void {
  if (isAndroid()) playedLinks.opener = url;
  tellCode('url', { url });
  changeLife('active');
}
