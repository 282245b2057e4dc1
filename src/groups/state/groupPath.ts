export const groupPath = (groupId: string): string => `/groups/${encodeURIComponent(groupId)}`;

/** The tab of the viewer's profile with their groups. */
export const OWN_GROUPS = '/account/Groups';
