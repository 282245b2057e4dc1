import type { Viewer } from '../../contest/viewers';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { findGroup, isMember, rowOf, type Group } from './records';

/** The group, for one of its members. */
export function joinedGroup(world: World, { userId }: Viewer, groupId: unknown): Group {
  const group = findGroup(world, groupId);
  if (!group || !isMember(rowOf(group, userId))) throw new Refusal(403, 'NOT_A_MEMBER');
  return group;
}

/** The group, for one of its owners. */
export function ownedGroup(world: World, { userId }: Viewer, groupId: unknown): Group {
  const group = findGroup(world, groupId);
  if (!group || rowOf(group, userId)?.role !== 'OWNER') throw new Refusal(403, 'NOT_AN_OWNER');
  return group;
}
