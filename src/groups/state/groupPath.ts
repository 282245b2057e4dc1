export const groupPath = (groupId: string): string => `/groups/${encodeURIComponent(groupId)}`;

/** The viewer's list of groups, a tab of their profile. */
export const OWN_GROUPS = '/account/Groups';
