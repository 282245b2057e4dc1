import { leadUp } from '@/core/navigation/leadUp';

export const groupPath = (groupId: string): string => `/groups/${encodeURIComponent(groupId)}`;

/** The tab of the viewer's profile with their groups. */
export const OWN_GROUPS = '/account/Groups';

/** Leaves a group that has ended for the viewer, or the steps that have made one. */
export const leadToOwnGroups = () =>
  leadUp(OWN_GROUPS, (pathname) => pathname.startsWith('/groups/'));
