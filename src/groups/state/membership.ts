import * as v from '@/core/shapes';

export interface Group {
  id: string;
  name: string;
  icon?: number | string | null;
  mission?: string;
  /** Number of a viewer group, whose colour the group has. */
  color?: number | string | null;
  open?: boolean;
  numMembers?: number;
}

export interface WatchPartyEntry {
  wpId: string;
  groupId: string;
  /** Who made it. */
  userId?: string;
  /** As they are shown: "7 feb", "20:00", "21:30". */
  date: string;
  time: string;
  ending: string;
  /** As the service writes them, with their zone. */
  start: string;
  end: string;
}

/** The signed-in user's place in a group. */
export interface Membership {
  id: string;
  groupId: string;
  memberId?: string;
  /** PENDING is an invitation. */
  role: 'PENDING' | 'MEMBER' | 'OWNER';
  muted?: boolean;
  presence?: number | null;
  /** Counted on the device, from what the service tells. */
  unreadMessages?: number;
  group?: Group;
  watchParties?: WatchPartyEntry[];
}

/** What the service knows of the user as a member of groups. */
export interface Member {
  /** JSON text of an object whose values are JSON texts again. */
  settings?: string | null;
  groups?: { items?: Membership[] | null } | null;
}

const membership = v.object({
  id: v.text,
  groupId: v.text,
  role: v.picklist(['PENDING', 'MEMBER', 'OWNER']),
  group: v.orMissing(v.object({ id: v.text, name: v.fallback(v.text, '') })),
});

export const member: v.Shape<Member> = v.object({
  settings: v.maybe(v.string()),
  groups: v.nullish(v.object({ items: v.nullish(v.listOf(membership)) })),
});

export interface UnreadCount {
  groupId: string;
  count: number;
}

export const isJoined = ({ role }: Membership): boolean => role !== 'PENDING';

export const unreadIn = (groups: Membership[] | null): number =>
  (groups ?? []).filter(isJoined).reduce((sum, { unreadMessages = 0 }) => sum + unreadMessages, 0);
