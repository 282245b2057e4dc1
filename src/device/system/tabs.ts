import type { Tabs } from './tabs.types';

/** A phone runs the app once. */
export const tabs: Tabs = {
  alone: (_name, work) => work(),
  tell: () => {},
  subscribe: () => () => {},
};
