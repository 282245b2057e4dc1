/*
 * Lets tabs take turns through a named lock, held until the promise of `work` settles, and passes
 * reports between them over a channel.
 */
import { createListeners } from '../createListeners';
import type { Tabs } from './tabs.types';

const listeners = createListeners<unknown>();
const channel = 'BroadcastChannel' in window ? new BroadcastChannel('kvintora') : undefined;
if (channel) channel.onmessage = ({ data }) => listeners.tell(data);

export const tabs: Tabs = {
  // Browsers have locks only on secure pages.
  alone: (name, work) => (navigator.locks ? navigator.locks.request(name, work) : work()),
  // Without a channel the report is dropped.
  tell: (report) => channel?.postMessage(report),
  subscribe: listeners.add,
};
