import { DAY, HOUR } from '../../contest/time';
import { lacksApproval, type Viewer } from '../../contest/viewers';
import { records, viewerRecords, type World } from '../../world';
import { groups as seeded, limits } from './seed';

export interface Membership {
  userId: string;
  /** PENDING means invited. */
  role: 'PENDING' | 'MEMBER' | 'OWNER';
  muted: boolean;
  presence: number | null;
  unread: number;
  createdAt: string;
}

export interface Party {
  wpId: string;
  groupId: string;
  userId: string;
  startTime: string;
  endTime: string;
}

export interface Group {
  id: string;
  name: string;
  mission: string;
  icon: number | null;
  color: number;
  /** Whether every member may invite others. */
  open: boolean;
  createdAt: string;
  members: Membership[];
  parties: Party[];
  /**
   * Who has just joined or left, by user id. Removed when the app announces it in the group's chat.
   */
  unannounced: Map<string, 'join' | 'leave'>;
}

export const newMembership = (
  userId: string,
  role: Membership['role'],
  createdAt = new Date().toISOString(),
): Membership => ({ userId, role, muted: false, presence: null, unread: 0, createdAt });

function seededParties(world: World): Party[] {
  const party = (groupId: string, start: number, hours: number): Party => ({
    wpId: `${groupId}-party`,
    groupId,
    userId: 'vera',
    startTime: new Date(start).toISOString(),
    endTime: new Date(start + hours * HOUR).toISOString(),
  });
  const lineup = `${world.show.state().c?.s}/lineup`;
  const fourth = world.files.rows(lineup, 'competitions').find(({ id }) => id === 4);
  const coming = Date.parse(fourth?.st ?? '') || world.seededAt + 7 * DAY;
  return [party('koren', world.seededAt - HOUR / 2, 4), party('soffan', coming, 2.5)];
}

export const groupsIn = records('groups', (world): Group[] => {
  const createdAt = new Date(world.seededAt).toISOString();
  const parties = seededParties(world);
  return seeded.map(({ members, invited = [], muted = [], open = true, unread, ...group }) => ({
    ...group,
    open,
    createdAt,
    members: [...members, ...invited].map((userId, index) => ({
      ...newMembership(
        userId,
        invited.includes(userId) ? 'PENDING' : index === 0 ? 'OWNER' : 'MEMBER',
        createdAt,
      ),
      muted: muted.includes(userId),
      unread: userId === 'lo' ? unread : 0,
    })),
    parties: parties.filter(({ groupId }) => groupId === group.id),
    unannounced: new Map(),
  }));
});

export const limitsIn = records('groupLimits', () => ({ ...limits }));

/**
 * Whether this service knows the viewer. If not, `GROUPgetMember` gives null, and the app registers
 * the viewer with `GROUPcreateMember`.
 */
export const memberRecord = viewerRecords('members', () => ({ isKnown: false }));

export const findGroup = (world: World, groupId: unknown): Group | undefined =>
  groupsIn(world).find(({ id }) => id === groupId);

export const rowOf = (group: Group | undefined, userId: string): Membership | undefined =>
  group?.members.find((one) => one.userId === userId);

/** Whether somebody belongs to the group, and isn't only invited. */
export const isMember = (row: Membership | undefined): boolean => !!row && row.role !== 'PENDING';

/**
 * The caller's own row in a group: a membership or an invitation. For a child without a guardian's
 * approval, this returns `undefined`, as if the child weren't in the group.
 */
export const ownRow = (group: Group | undefined, caller: Viewer): Membership | undefined =>
  lacksApproval(caller) ? undefined : rowOf(group, caller.userId);

/**
 * Whether a group shows somebody. A child, and what it wrote, is hidden until a guardian agrees.
 */
export function mayBeShown(world: World, userId: string): boolean {
  const viewer = world.viewers.find(userId);
  return !viewer || !lacksApproval(viewer);
}

export function membershipsOf(world: World, viewer: Viewer): [Group, Membership][] {
  return groupsIn(world).flatMap((group) => {
    const membership = ownRow(group, viewer);
    return membership ? [[group, membership] as [Group, Membership]] : [];
  });
}

export const groupsJoinedBy = (world: World, viewer: Viewer): Group[] =>
  groupsIn(world).filter((group) => isMember(ownRow(group, viewer)));

export const hasRoomForGroup = (world: World, viewer: Viewer): boolean =>
  groupsJoinedBy(world, viewer).length < limitsIn(world).maxGroups;
