import * as v from '@/core/shapes';

export interface Group {
  id: string;
  name: string;
  icon?: number | string | null;
  mission?: string;
  /** The number of the viewer group (1 to 7) whose colour this group has. */
  color?: number | string | null;
  /** Whether every member may invite others. */
  open?: boolean;
  numMembers?: number;
}

export interface WatchPartyEntry {
  wpId: string;
  groupId: string;
  /** The user who created it. */
  userId?: string;
  /** As text to show: "7 feb.", "20:00", "21:30". */
  date: string;
  time: string;
  ending: string;
  /** From the service, with a time zone. */
  start: string;
  end: string;
}

/** PENDING means invited, OWNER means admin. */
const role = v.picklist(['PENDING', 'MEMBER', 'OWNER']);
export type Role = v.Infer<typeof role>;

/**
 * Somebody's membership of a group. `id` is that of the membership, `memberId` that of the user.
 */
export const memberRow = v.object({
  id: v.text,
  memberId: v.text,
  role,
  groupId: v.maybe(v.text),
  muted: v.maybe(v.boolean()),
});
export type MemberRow = v.Infer<typeof memberRow>;

/** The signed-in user's membership of a group. */
export interface Membership {
  id: string;
  groupId: string;
  memberId?: string;
  role: Role;
  muted?: boolean;
  presence?: number | null;
  group?: Group;

  // The service's list of memberships has none of the fields below. They are added later, and stay
  // when the list is read again.
  members?: MemberRow[];
  /** Whether `members` is incomplete: of a large group, the service lists only the first ones. */
  hasMoreMembers?: boolean;
  /**
   * Whether every member may invite others. The service tells this together with the members. Until
   * they are loaded, `group.open` says it.
   */
  open?: boolean;
  /**
   * The time of the newest chat message that the device had when the app asked for the members.
   * Later messages may tell of changes that the list of members lacks.
   */
  membersAsOf?: string;
  watchParties?: WatchPartyEntry[];
  unreadMessages?: number;
}

/** What the groups service knows about the user. */
export interface Member {
  /** JSON text of an object, whose values are JSON texts too. */
  settings?: string | null;
  groups?: { items?: Membership[] | null; hasUnreadable?: boolean } | null;
}

const looks = {
  mission: v.maybe(v.string()),
  icon: v.maybe(v.numberOrText),
  color: v.maybe(v.numberOrText),
  open: v.maybe(v.boolean()),
};

const membership = v.object({
  id: v.text,
  groupId: v.text,
  role,
  presence: v.maybe(v.numeric),
  group: v.orMissing(v.object({ id: v.text, name: v.fallback(v.text, ''), ...looks })),
});

const rows = v.listOf(membership);
const memberships = v.pipe(
  v.object({ items: v.nullish(v.array(v.unknown())) }),
  v.transform(({ items }) => {
    const readable = items && v.read(rows, items);
    return { items: readable, hasUnreadable: readable?.length !== items?.length };
  }),
);

export const member: v.Shape<Member> = v.object({
  settings: v.maybe(v.string()),
  groups: v.nullish(memberships),
});

/**
 * For somebody who has just created a group: an answer without groups is wrong, and must not empty
 * the list.
 */
export const memberWithGroups = v.pipe(
  member,
  v.check(({ groups }) => !!groups?.items?.length),
);

export const groupDetails = v.object({
  id: v.text,
  name: v.maybe(v.text),
  ...looks,
  members: v.object({ items: v.listOf(memberRow), nextToken: v.maybe(v.string()) }),
});
export type GroupDetails = v.Infer<typeof groupDetails> & Pick<Membership, 'membersAsOf'>;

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
