import { groups as seeded } from '../../seed';

export interface Membership {
  userId: string;
  role: 'PENDING' | 'MEMBER' | 'OWNER';
  muted: boolean;
  presence: number | null;
  unread: number;
}

export interface Group {
  id: string;
  name: string;
  mission: string;
  icon: number;
  color: number;
  open: boolean;
  createdAt: string;
  members: Membership[];
}

export function seededGroups(): Group[] {
  const createdAt = new Date().toISOString();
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
}

/** Each value travels as JSON text of its own. */
export const groupSettings = {
  maxMembers: '29',
  maxGroups: '10',
  icons:
    '[2,4,14,23,27,30,40,43,77,79,93,95,98,102,121,138,160,164,165,173,177,183,185,188,191,204,205,212,213,258]',
  colors: '["#78b51d","#1cdab1","#238aec","#a240e1","#ea2ea3","#ec4625","#fd9724"]',
  templates: JSON.stringify([
    { n: 'Familjen', m: 'Vi som slåss om bästa platsen i soffan.', i: 14, c: 1 },
    { n: 'Jobbet', m: 'Måndagens fika handlar bara om det här.', i: 43, c: 3 },
    { n: 'Vännerna', m: 'Alla har fel utom jag.', i: 77, c: 5 },
  ]),
};
