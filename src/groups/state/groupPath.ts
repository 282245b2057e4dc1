import { getHistory } from '@/core/navigation/globalHistory';
import { leadUp } from '@/core/navigation/leadUp';

export const groupPath = (groupId: string): string => `/groups/${encodeURIComponent(groupId)}`;

/** The tab of the viewer's profile with their groups. */
export const OWN_GROUPS = '/account/Groups';

/** Leaves a group that has ended for the viewer, or the steps that have made one. */
export function leadToOwnGroups(): void {
  // Otherwise going back there would lead to the tab that was open.
  for (const entry of getHistory().entries ?? []) {
    if (entry.pathname === OWN_GROUPS) entry.state = { ...entry.state, openTab: undefined };
  }
  leadUp(OWN_GROUPS, (pathname) => pathname.startsWith('/groups/'));
}
