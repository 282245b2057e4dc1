import { useEffect, useEffectEvent } from 'react';

import { createListeners } from '@/device/createListeners';
import { closeChatOverlay } from '../life/lifeActions';
import { globalStore } from '../store/globalStore';
import { getHistory } from './globalHistory';

const followed = createListeners<void>();

/** Closes whatever is open above the page, except for the live TV. */
export const closeDialogs = (): void => followed.tell();

/**
 * Leads the viewer to another page from wherever they are, as a tapped banner or push message does.
 * Nothing stays open above that page.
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
