import { useEffect, useEffectEvent } from 'react';

import { createListeners } from '@/device/createListeners';
import { closeChatOverlay } from '../life/lifeActions';
import { globalStore } from '../store/globalStore';
import { getHistory } from './globalHistory';

const followed = createListeners<void>();

/**
 * Closes the menus, dialogs and overlays above the page. The live TV stays open, and so do prompts
 * about failures or new terms. The dialogs of the quiz stay until their page closes.
 */
export const closeDialogs = (): void => followed.tell();

/**
 * Leads the viewer to another page from wherever they are, as a tapped banner or push message does.
 * Before that, this closes the dialogs and also the live TV, so that they don't cover the new page.
 */
export function followLink(path: string): void {
  closeDialogs();
  globalStore.dispatch(closeChatOverlay());
  getHistory().navigate?.(path);
}

/**
 * Calls `leave` when `closeDialogs` is called, for example because a tapped banner leads to another
 * page. For a view that would otherwise stay open above that page.
 */
export function useLinkFollowed(leave: () => void): void {
  const hear = useEffectEvent(leave);
  useEffect(() => followed.add(() => hear()), []);
}
