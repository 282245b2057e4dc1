import type { BrowserTabs } from './browserTabs.types';

/**
 * Only a browser can have the app open in several tabs. On a phone there are no others to wait for
 * or to tell.
 */
export const browserTabs: BrowserTabs = {
  alone: (_name, work) => work(),
  tell: () => {},
  subscribe: () => () => {},
};
