import type { Viewer } from '../../contest/viewers';
import type { World } from '../../world';
import {
  isMember,
  mayBeShown,
  limitsIn,
  membershipsOf,
  type Group,
  type Membership,
} from './records';
import { choices } from './seed';

/* This file makes the records that the app gets. */

const page = <Item>(items: Item[]) => ({ items, nextToken: null });

/**
 * An answer lists only so many members of a group, and the app has no call for the others. `sparse`
 * is for tests in which the services tell no more than they must.
 */
const MOST_LISTED = { usual: 10, sparse: 2 };

export const membershipId = (group: Group, { userId }: Membership) => `${group.id}-${userId}`;

export function toldSettings(world: World) {
  const { maxMembers, maxGroups } = limitsIn(world);
  return { maxMembers: String(maxMembers), maxGroups: String(maxGroups), ...choices };
}

const shownMembers = (world: World, { members }: Group) =>
  members.filter(({ userId }) => mayBeShown(world, userId));

function groupAlone(world: World, group: Group) {
  const { id, name, mission, icon, color, open, createdAt } = group;
  const numMembers = shownMembers(world, group).filter(isMember).length;
  return { id, name, mission, icon, color, open, numMembers, createdAt, updatedAt: createdAt };
}

/**
 * `member` has only the id and the name: the whole record (`toldMember`) would show which other
 * groups the member is in.
 */
export function toldMembership(world: World, group: Group, row: Membership) {
  const { userId, role, muted, presence, createdAt } = row;
  return {
    id: membershipId(group, row),
    groupId: group.id,
    memberId: userId,
    role,
    muted,
    presence,
    createdAt,
    updatedAt: createdAt,
    group: groupAlone(world, group),
    member: { id: userId, userName: world.viewers.find(userId)?.username },
  };
}

export const listedMembers = (world: World, group: Group) =>
  shownMembers(world, group).slice(0, MOST_LISTED[world.sparse ? 'sparse' : 'usual']);

export function toldGroup(world: World, group: Group) {
  const listed = listedMembers(world, group);
  const hasMore = listed.length < shownMembers(world, group).length;
  return {
    ...groupAlone(world, group),
    members: {
      items: listed.map((row) => toldMembership(world, group, row)),
      nextToken: hasMore ? String(listed.length) : null,
    },
  };
}

export const toldMember = (world: World, viewer: Viewer) => ({
  id: viewer.userId,
  userName: viewer.username,
  settings: JSON.stringify(toldSettings(world)),
  groups: page(membershipsOf(world, viewer).map((both) => toldMembership(world, ...both))),
});
