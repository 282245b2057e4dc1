import { changeLife } from './life';
import { isAndroid, part, tellCode, turn } from './phone';

/** The native halves of React Native's `Linking`. */

export const playedLinks = part('links', () => ({
  /** What has opened the app. Code that begins anew finds it again. */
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

/** The viewer follows a link while the app runs. An Android phone names it from then on. */
export function followLink(url: string): void {
  if (isAndroid()) playedLinks.opener = url;
  tellCode('url', { url });
  changeLife('active');
}
