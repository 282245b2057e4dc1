import { getHistory } from '@/core/navigation/globalHistory';
import { leadUp } from '@/core/navigation/leadUp';

export const groupPath = (groupId: string): string => `/groups/${encodeURIComponent(groupId)}`;

/** The path of the viewer's list of groups, which is a tab of their profile. */
export const OWN_GROUPS = '/account/Groups';

/**
 * Leads to the viewer's groups, from a group that has ended for them or from the steps that have
 * created one.
 */
export function leadToOwnGroups(): void {
  // Forget which tab of the profile was open. Otherwise going back there would show that one, not
  // the groups.
  for (const entry of getHistory().entries ?? []) {
    if (entry.pathname === OWN_GROUPS) entry.state = { ...entry.state, openTab: undefined };
  }
  leadUp(OWN_GROUPS, (pathname) => pathname.startsWith('/groups/'));
}
