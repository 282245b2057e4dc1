import type { Tabs } from './tabs.types';

/** On a phone, the app runs only once at a time. */
export const tabs: Tabs = {
  alone: (_name, work) => work(),
  tell: () => {},
  subscribe: () => () => {},
};
