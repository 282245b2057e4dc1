import { action, PERSIST, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { integer } from '@/core/values/numbers';
import type { GroupPredictionTable } from '@/predictions/state/records';
import type { Member, Membership, UnreadCount } from './membership';

export interface NewGroup {
  name: string | null;
  open: boolean;
  members: string[];
  icon: number | null;
  color: string | number;
  mission: string;
}

/** What the groups service allows and offers; its own record replaces this one whole. */
export interface GroupSettings {
  maxMembers?: number;
  maxGroups?: number;
  icons?: number[];
  colors?: string[];
  templates?: unknown[];
}

export interface GroupState {
  createGroup: NewGroup;
  savingGroup: boolean;
  activeGroup: string | null;
  /** The user's memberships; null until they have been read once. */
  groups: Membership[] | null;
  predictionTables: Partial<Record<string, GroupPredictionTable>>;
  unreadMessages: Record<string, number>;
  onlineUsers: unknown[];
  settings: GroupSettings;
}

const ICONS = [
  2, 4, 14, 23, 27, 30, 40, 43, 77, 79, 93, 95, 98, 102, 121, 138, 160, 164, 165, 173, 177, 183,
  185, 188, 191, 204, 205, 212, 213, 258,
];

const initial: GroupState = {
  createGroup: { name: null, open: true, members: [], icon: null, color: '0', mission: '' },
  savingGroup: false,
  activeGroup: null,
  groups: null,
  predictionTables: {},
  unreadMessages: {},
  onlineUsers: [],
  settings: {
    maxMembers: 29,
    maxGroups: 10,
    icons: ICONS,
    colors: ['#78b51d', '#1cdab1', '#238aec', '#a240e1', '#ea2ea3', '#ec4625', '#fd9724'],
    templates: [],
  },
};

function readSetting(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return integer(text);
  }
}

const readSettings = (text: string): GroupSettings =>
  Object.fromEntries(
    Object.entries<string>(JSON.parse(text)).map(([name, value]) => [name, readSetting(value)]),
  );

/** The service's word on a membership; what only the device knows of it stays. */
function renewed(received: Membership, stored?: Membership): Membership {
  if (!stored) return received;
  const presence = Math.max(received.presence ?? 0, stored.presence ?? 0);
  return { ...stored, ...received, presence };
}

const withCount = (membership: Membership, counts: UnreadCount[]): Membership => {
  const count = counts.findLast(({ groupId }) => groupId === membership.groupId)?.count;
  const unreadMessages = membership.muted ? 0 : (count ?? membership.unreadMessages ?? 0);
  return membership.unreadMessages === unreadMessages
    ? membership
    : { ...membership, unreadMessages };
};

export const onGetGroups = action<Member>('onGetGroups');
export const setUnreadMessages = action<UnreadCount[]>('onUnreadMessages');

export const groupReducer = reducerOf(initial)
  .on(onGetGroups, (state, member) => ({
    ...state,
    groups: (member.groups?.items ?? []).map((received) =>
      renewed(
        received,
        state.groups?.find(({ groupId }) => groupId === received.groupId),
      ),
    ),
    settings: member.settings ? readSettings(member.settings) : state.settings,
  }))
  .on(setUnreadMessages, (state, counts) =>
    state.groups ? { ...state, groups: state.groups.map((one) => withCount(one, counts)) } : state,
  )
  .on(PERSIST, (state) => ({ ...state, savingGroup: false }))
  .on(resetAll, (state) => ({
    ...state,
    createGroup: initial.createGroup,
    groups: initial.groups,
    activeGroup: initial.activeGroup,
  }));

declare module '@/core/store/RootState' {
  interface RootState {
    group: GroupState;
  }
}
