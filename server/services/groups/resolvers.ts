import type { Viewer } from '../../contest/viewers';
import { notYours } from '../../graphql/errors';
import type { GraphqlShare } from '../../service';
import type { World } from '../../world';
import { memberRecord, membershipsOf } from './records';
import { groupSettings } from './seed';

export const own: GraphqlShare['own'] = {
  GROUPgetMember: (world, viewer) => (memberRecord(viewer).isKnown ? member(viewer, world) : null),
  GROUPcreateMember: (world, viewer, { input }) => {
    if (input.id !== viewer.userId) throw notYours('GROUPcreateMember');
    memberRecord(viewer).isKnown = true;
    return member(viewer, world);
  },
};

function member({ userId, username }: Viewer, world: World) {
  return {
    id: userId,
    userName: username,
    settings: JSON.stringify(groupSettings),
    groups: {
      items: membershipsOf(world, userId).map(([group, { role, muted, presence }]) => ({
        id: `${group.id}-${userId}`,
        groupId: group.id,
        memberId: userId,
        role,
        muted,
        presence,
        createdAt: group.createdAt,
        updatedAt: group.createdAt,
        group: {
          ...group,
          numMembers: group.members.filter((one) => one.role !== 'PENDING').length,
          updatedAt: group.createdAt,
        },
      })),
      nextToken: null,
    },
  };
}
