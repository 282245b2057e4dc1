import type { BrowserTabs } from './browserTabs.types';

/** On a phone, the app runs only once at a time. */
export const browserTabs: BrowserTabs = {
  alone: (_name, work) => work(),
  tell: () => {},
  subscribe: () => () => {},
};
