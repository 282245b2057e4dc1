import * as v from '@/core/shapes';

export interface Group {
  id: string;
  name: string;
  icon?: number | string | null;
  mission?: string;
  /** Number of a viewer group, whose colour the group has. */
  color?: number | string | null;
  /** Every member may invite. */
  open?: boolean;
  numMembers?: number;
}

export interface WatchPartyEntry {
  wpId: string;
  groupId: string;
  /** Who made it. */
  userId?: string;
  /** As they are shown: "7 feb.", "20:00", "21:30". */
  date: string;
  time: string;
  ending: string;
  /** As the service writes them, with their zone. */
  start: string;
  end: string;
}

/** PENDING is an invitation, OWNER the admin. */
const role = v.picklist(['PENDING', 'MEMBER', 'OWNER']);
export type Role = v.Infer<typeof role>;

/** Anybody's place in a group. `id` is the membership's, `memberId` the viewer's. */
export const memberRow = v.object({
  id: v.text,
  memberId: v.text,
  role,
  groupId: v.maybe(v.text),
  muted: v.maybe(v.boolean()),
});
export type MemberRow = v.Infer<typeof memberRow>;

/** The signed-in user's place in a group. */
export interface Membership {
  id: string;
  groupId: string;
  memberId?: string;
  role: Role;
  muted?: boolean;
  presence?: number | null;
  group?: Group;

  // The device's own, which a refresh of the memberships leaves alone.
  members?: MemberRow[];
  /** As it was read together with the members. */
  open?: boolean;
  watchParties?: WatchPartyEntry[];
  unreadMessages?: number;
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
  role,
  presence: v.maybe(v.numeric),
  group: v.orMissing(
    v.object({
      id: v.text,
      name: v.fallback(v.text, ''),
      mission: v.maybe(v.string()),
      icon: v.maybe(v.numberOrText),
      color: v.maybe(v.numberOrText),
      open: v.maybe(v.boolean()),
    }),
  ),
});

const memberships = v.object({ items: v.nullish(v.listOf(membership)) });

export const member: v.Shape<Member> = v.object({
  settings: v.maybe(v.string()),
  groups: v.nullish(memberships),
});

/** Whoever has just made a group has one: an answer without any must not empty the list. */
export const memberWithGroups = v.pipe(
  member,
  v.check(({ groups }) => !!groups?.items?.length),
);

export const groupDetails = v.object({
  id: v.text,
  open: v.maybe(v.boolean()),
  members: v.object({ items: v.listOf(memberRow) }),
});
export type GroupDetails = v.Infer<typeof groupDetails>;

export const changedMembership = v.object({
  id: v.text,
  groupId: v.text,
  role: v.maybe(role),
  muted: v.maybe(v.boolean()),
  presence: v.maybe(v.numeric),
});
export type ChangedMembership = v.Infer<typeof changedMembership>;

export const removedMembership = v.object({ id: v.text, groupId: v.text, memberId: v.text });
export type RemovedMembership = v.Infer<typeof removedMembership>;

export interface UnreadCount {
  groupId: string;
  count: number;
}

export const isJoined = ({ role }: { role: Role }): boolean => role !== 'PENDING';

export const unreadIn = (groups: Membership[] | null): number =>
  (groups ?? []).filter(isJoined).reduce((sum, { unreadMessages = 0 }) => sum + unreadMessages, 0);

export const byTime = (one: WatchPartyEntry, other: WatchPartyEntry): number =>
  Date.parse(one.start) - Date.parse(other.start) || Date.parse(one.end) - Date.parse(other.end);
