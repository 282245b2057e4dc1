import { useEffect, useEffectEvent } from 'react';

import { createListeners } from '@/device/createListeners';
import { closeChatOverlay } from '../life/lifeActions';
import { globalStore } from '../store/globalStore';
import { getHistory } from './globalHistory';

const followed = createListeners<void>();

/**
 * Closes what is open above the page. These stay open: the live TV, prompts about failures or new
 * terms, and the dialogs of the quiz, which close with their page.
 */
export const closeDialogs = (): void => followed.tell();

/**
 * Leads the viewer to another page from wherever they are, as a tapped banner or push message does.
 * Dialogs and the live TV close, so that they don't cover the new page.
 */
export function followLink(path: string): void {
  closeDialogs();
  globalStore.dispatch(closeChatOverlay());
  getHistory().navigate?.(path);
}

/**
 * Calls `leave` when the viewer follows a link. For a view that would otherwise stay open above the
 * link's page.
 */
export function useLinkFollowed(leave: () => void): void {
  const hear = useEffectEvent(leave);
  useEffect(() => followed.add(() => hear()), []);
}
