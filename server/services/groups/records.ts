import { records, viewerRecords, type World } from '../../world';
import { groups as seeded } from './seed';

interface Membership {
  userId: string;
  role: 'PENDING' | 'MEMBER' | 'OWNER';
  muted: boolean;
  presence: number | null;
  unread: number;
}

interface Group {
  id: string;
  name: string;
  mission: string;
  icon: number;
  color: number;
  open: boolean;
  createdAt: string;
  members: Membership[];
}

const groupsIn = records((world): Group[] => {
  const createdAt = new Date(world.seededAt).toISOString();
  return seeded.map(({ members, invited = [], muted = [], unread, ...group }) => ({
    ...group,
    open: true,
    createdAt,
    members: [...members, ...invited].map((userId, index) => ({
      userId,
      role: invited.includes(userId) ? 'PENDING' : index === 0 ? 'OWNER' : 'MEMBER',
      muted: muted.includes(userId),
      presence: null,
      unread: userId === 'lo' ? unread : 0,
    })),
  }));
});

/** The service knows a viewer once the app has introduced them. */
export const memberRecord = viewerRecords(() => ({ isKnown: false }));

export function membershipsOf(world: World, userId: string): [Group, Membership][] {
  return groupsIn(world).flatMap((group) => {
    const membership = group.members.find((one) => one.userId === userId);
    return membership ? [[group, membership] as [Group, Membership]] : [];
  });
}
