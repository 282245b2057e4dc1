import { notYours, serviceError } from '../../graphql/errors';
import type { GraphqlShare } from '../../service';
import type { World } from '../../world';
import { accept, invite } from './membership';
import { setUnread } from './messages';
import {
  findGroup,
  groupsIn,
  hasRoomForGroup,
  isMember,
  limitsIn,
  memberRecord,
  ownRow,
  rowOf,
  type Group,
  type Membership,
} from './records';
import { membershipId, toldGroup, toldMember, toldMembership } from './told';

/**
 * Finds a membership by its id. If there is none, this throws the same error as the callers do for
 * a membership that the viewer may not change. So nobody can find out who is in which group.
 */
function membershipBy(world: World, id: string, field: string): [Group, Membership] {
  for (const group of groupsIn(world)) {
    const row = group.members.find((one) => membershipId(group, one) === id);
    if (row) return [group, row];
  }
  throw notYours(field);
}

const isLastOwner = ({ members }: Group, row: Membership) =>
  row.role === 'OWNER' && !members.some((one) => one !== row && one.role === 'OWNER');

/**
 * Whether `actor` may give the member of `row` this role. It doesn't matter if the member has the
 * role already: the app repeats a call that got no answer.
 */
function maySetRole(group: Group, row: Membership, role: Membership['role'], actor?: Membership) {
  if (role === 'OWNER') return actor?.role === 'OWNER' && isMember(row);
  return role === 'MEMBER' && actor === row && !isLastOwner(group, row);
}

export const own: GraphqlShare['own'] = {
  GROUPgetMember: (world, viewer) =>
    memberRecord(viewer).isKnown ? toldMember(world, viewer) : null,

  GROUPcreateMember(world, viewer, { input }) {
    if (input.id !== viewer.userId) throw notYours('GROUPcreateMember');
    memberRecord(viewer).isKnown = true;
    return toldMember(world, viewer);
  },

  GROUPgetGroup(world, viewer, { id }) {
    const group = findGroup(world, id);
    if (!group || !ownRow(group, viewer)) throw notYours('GROUPgetGroup');
    return toldGroup(world, group);
  },

  GROUPcreateGroupMember(world, viewer, { input }) {
    const group = findGroup(world, input.groupId);
    const actor = ownRow(group, viewer);
    const mayInvite = actor?.role === 'OWNER' || (group?.open && isMember(actor));
    const isFriend = world.viewers.areFriends(viewer, input.memberId);
    if (!group || !mayInvite || !isFriend || input.role !== 'PENDING') {
      throw notYours('GROUPcreateGroupMember');
    }
    if (rowOf(group, input.memberId)) throw serviceError('AlreadyInvited', 'Is in the group.');
    if (group.members.length >= limitsIn(world).maxMembers) {
      throw serviceError('TooManyMembers', 'The group is full.');
    }
    return toldMembership(world, group, invite(world, group, input.memberId));
  },

  GROUPupdateGroupMember(world, viewer, { input: { id, role, muted, presence } }) {
    const [group, row] = membershipBy(world, id, 'GROUPupdateGroupMember');
    const actor = ownRow(group, viewer);
    const isPersonal = !role || (muted ?? presence ?? null) !== null;
    if ((isPersonal && actor !== row) || (role && !maySetRole(group, row, role, actor))) {
      throw notYours('GROUPupdateGroupMember');
    }
    // `ownRow` finds no membership for a child without a guardian's approval. Such a child can't
    // become an owner.
    const member = world.viewers.find(row.userId);
    if (role === 'OWNER' && !(member && ownRow(group, member))) {
      throw notYours('GROUPupdateGroupMember');
    }
    if (role && row.role === 'PENDING') {
      if (!hasRoomForGroup(world, viewer)) throw serviceError('TooManyGroups', 'No more groups.');
      accept(group, row);
    }
    row.role = role ?? row.role;
    row.muted = muted ?? row.muted;
    row.presence = presence ?? row.presence;
    if (presence) setUnread(world, group, row, 0);
    return toldMembership(world, group, row);
  },

  GROUPdeleteGroupMember(world, viewer, { input }) {
    const [group, row] = membershipBy(world, input.id, 'GROUPdeleteGroupMember');
    const actor = ownRow(group, viewer);
    if ((actor !== row && actor?.role !== 'OWNER') || isLastOwner(group, row)) {
      throw notYours('GROUPdeleteGroupMember');
    }
    group.members = group.members.filter((one) => one !== row);
    if (actor === row && isMember(row)) group.unannounced.set(row.userId, 'leave');
    else group.unannounced.delete(row.userId);
    return toldMembership(world, group, row);
  },
};
