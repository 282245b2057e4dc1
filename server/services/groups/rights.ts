/*
 * Finds the group that a call names, or refuses with 403. A missing group and a missing right give
 * the same refusal, so the answer doesn't reveal whether a group exists.
 */
import type { Viewer } from '../../contest/viewers';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { findGroup, isMember, ownRow, type Group } from './records';

export function joinedGroup(world: World, viewer: Viewer, groupId: unknown): Group {
  const group = findGroup(world, groupId);
  if (!group || !isMember(ownRow(group, viewer))) throw new Refusal(403, 'NOT_A_MEMBER');
  return group;
}

export function ownedGroup(world: World, viewer: Viewer, groupId: unknown): Group {
  const group = findGroup(world, groupId);
  if (!group || ownRow(group, viewer)?.role !== 'OWNER') throw new Refusal(403, 'NOT_AN_OWNER');
  return group;
}
