import { seasonChanged } from '@/core/contest/seasonSlice';
import * as v from '@/core/shapes';
import { afterRestore, PERSIST, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { integer } from '@/core/values/numbers';
import type { GroupPredictionTable } from '@/predictions/state/records';
import * as events from './groupEvents';
import {
  byTime,
  type ChangedMembership,
  type GroupDetails,
  type MemberRow,
  type Membership,
  type UnreadCount,
  type WatchPartyEntry,
} from './membership';

/** What the groups service allows and offers. A new record replaces the old one completely. */
export interface GroupSettings {
  maxMembers?: number;
  maxGroups?: number;
  icons?: number[];
  colors?: string[];
  templates?: unknown[];
}

export interface GroupState {
  createGroup: events.NewGroup;
  savingGroup: boolean;
  /** The id of the group whose chat the viewer looks at. */
  activeGroup: string | null;
  /** The user's memberships; null until they were loaded once. */
  groups: Membership[] | null;
  predictionTables: Partial<Record<string, GroupPredictionTable>>;
  /**
   * Nothing fills `unreadMessages` and `onlineUsers` today. How many messages of a group are unread
   * is in its membership, in `groups`.
   */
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

const readSettings = (texts: Record<string, string>): GroupSettings =>
  Object.fromEntries(Object.entries(texts).map(([name, text]) => [name, readSetting(text)]));

const settingTexts = v.json(v.tableOf(v.text));

/**
 * Keeps the fields that only the device has, such as `watchParties`. `presence` is the time up to
 * which the viewer has read the chat: the service may not know the latest one yet.
 */
function renewed(received: Membership, stored?: Membership): Membership {
  if (!stored) return received;
  const presence = Math.max(received.presence ?? 0, stored.presence ?? 0);
  return { ...stored, ...received, presence };
}

const withCount = (
  membership: Membership,
  counts: UnreadCount[],
  activeGroup: string | null,
): Membership => {
  const count = counts.findLast(({ groupId }) => groupId === membership.groupId)?.count;
  const isRead = membership.muted || membership.groupId === activeGroup;
  const unreadMessages = isRead ? 0 : (count ?? membership.unreadMessages ?? 0);
  return membership.unreadMessages === unreadMessages
    ? membership
    : { ...membership, unreadMessages };
};

/** Changes the viewer's membership of one group, if they have one. */
function inGroup(
  state: GroupState,
  groupId: string,
  change: (entry: Membership) => Partial<Membership>,
): GroupState {
  const entry = state.groups?.find((one) => one.groupId === groupId);
  if (!state.groups || !entry) return state;
  const changed = { ...entry, ...change(entry) };
  return { ...state, groups: state.groups.map((one) => (one === entry ? changed : one)) };
}

const without = (state: GroupState, isGone: (entry: Membership) => boolean): GroupState =>
  state.groups?.some(isGone)
    ? { ...state, groups: state.groups.filter((one) => !isGone(one)) }
    : state;

/**
 * What changes in `entry`, the viewer's membership of a group, after a change of one of the group's
 * members (`reply`). If that member isn't the viewer, only `members` changes.
 */
function afterChange(
  entry: Membership,
  reply: ChangedMembership,
  activeGroup: string | null,
): Partial<Membership> {
  const changed = <Row extends Pick<MemberRow, 'role' | 'muted'>>(row: Row) => ({
    role: reply.role ?? row.role,
    muted: reply.muted ?? !!row.muted,
  });
  const isStale = (row: MemberRow) => {
    const { role, muted } = changed(row);
    return row.id === reply.id && (row.role !== role || !!row.muted !== muted);
  };
  const members = entry.members?.some(isStale)
    ? entry.members.map((row) => (isStale(row) ? { ...row, ...changed(row) } : row))
    : entry.members;
  if (entry.id !== reply.id) return { members };
  const own = changed(entry);
  return {
    members,
    ...own,
    // `presence` in the reply confirms that the viewer has read the chat. If the chat is still
    // open, nothing is unread. If it is closed, new messages may have come, so keep the count. A
    // muted group counts no unread messages.
    unreadMessages:
      (reply.presence && activeGroup === entry.groupId) || own.muted ? 0 : entry.unreadMessages,
  };
}

function withDetails(
  entry: Membership,
  { id, name, mission, icon, color, open, members, membersAsOf }: GroupDetails,
): Partial<Membership> {
  const looks = { id, name: name ?? '', mission, icon, color, open };
  return {
    members: members.items,
    hasMoreMembers: !!members.nextToken,
    membersAsOf: membersAsOf ?? entry.membersAsOf,
    open,
    group: name === undefined ? entry.group : { ...entry.group, ...looks },
  };
}

function withParties(
  state: GroupState,
  parties: WatchPartyEntry[],
  now: number,
  isGone: (party: WatchPartyEntry) => boolean = () => false,
) {
  const merged = (entry: Membership): Membership => {
    const added = parties.filter(({ groupId }) => groupId === entry.groupId);
    if (!added.length && !entry.watchParties?.length) return entry;
    const kept = entry.watchParties?.filter((party) => !isGone(party)) ?? [];
    const all = [...kept, ...added];
    const watchParties = [...new Map(all.map((party) => [party.wpId, party])).values()]
      .filter(({ end }) => Date.parse(end) >= now)
      .sort(byTime);
    return { ...entry, watchParties };
  };
  return state.groups ? { ...state, groups: state.groups.map(merged) } : state;
}

/** The clocks of the device and the service may differ by this much. */
const TOLERANCE = 60_000;

/** After a restart or a sign-out, no group is being created, and no chat is open. */
const atRest = (state: GroupState) =>
  state.savingGroup || state.activeGroup
    ? { ...state, savingGroup: false, activeGroup: null }
    : state;

const rows = v.nullish(v.array(v.object({})));
const stored = v.object({
  // Check each membership in `groups`: the app's bar reads them on every screen, so a broken one
  // would break every screen.
  groups: v.nullable(v.array(v.object({ groupId: v.text, members: rows, watchParties: rows }))),
  // Older versions of the app stored `[]` here if there were no tables. `tableOf` accepts that too.
  predictionTables: v.tableOf(v.object({})),
});

export const groupReducer = reducerOf(initial, stored)
  .on(events.onSetSavingGroup, (state, savingGroup) => ({ ...state, savingGroup }))
  .on(events.resetCreateGroup, (state) => ({ ...state, createGroup: initial.createGroup }))
  .on(events.setGroupData, (state, data) => ({
    ...state,
    createGroup: { ...state.createGroup, ...data },
  }))
  .on(events.setMembers, (state, members) => ({
    ...state,
    createGroup: { ...state.createGroup, members },
  }))
  .on(events.setActiveGroup, (state, { groupId = null }) => ({
    ...(groupId ? inGroup(state, groupId, () => ({ unreadMessages: 0 })) : state),
    activeGroup: groupId,
  }))
  .on(events.onGetGroups, (state, member) => {
    // If the settings in the answer can't be read, the old ones stay, and only the groups are new.
    const texts = v.tryRead(settingTexts, member.settings);
    return {
      ...state,
      groups: (member.groups?.items ?? []).map((received) =>
        renewed(
          received,
          state.groups?.find(({ groupId }) => groupId === received.groupId),
        ),
      ),
      settings: texts ? readSettings(texts) : state.settings,
    };
  })
  .on(events.onGetGroup, (state, details) =>
    details ? inGroup(state, details.id, (entry) => withDetails(entry, details)) : state,
  )
  // Leaves `createGroup` alone: the viewer may be creating another group meanwhile.
  .on(events.onSaveGroup, (state, group) =>
    inGroup(state, group.id, ({ open }) => ({ group, open: group.open ?? open })),
  )
  .on(events.onRemoveGroup, (state, { groupId }) =>
    without(state, (one) => one.groupId === groupId),
  )
  .on(events.onGroupSettings, (state, texts) => ({ ...state, settings: readSettings(texts) }))
  .on(events.onPredictionTable, (state, table) => ({
    ...state,
    predictionTables: { ...state.predictionTables, [table.groupId]: table },
  }))
  .on(events.onAddMembers, (state, { groupId, data }) =>
    inGroup(state, groupId, ({ members = [] }) => {
      // The new members may have been loaded already.
      const added = Object.values(data).filter(({ id }) => !members.some((row) => row.id === id));
      return {
        members: [...members, ...added.map(({ id, memberId, role }) => ({ id, memberId, role }))],
      };
    }),
  )
  .on(events.onChangeMember, (state, reply) =>
    inGroup(state, reply.groupId, (entry) => afterChange(entry, reply, state.activeGroup)),
  )
  .on(events.onRemoveMember, (state, { id, groupId, memberId }) =>
    inGroup(
      without(state, (entry) => entry.id === id),
      groupId,
      ({ members }) => ({ members: members?.filter((row) => row.memberId !== memberId) }),
    ),
  )
  .on(events.setUnreadMessages, (state, counts) =>
    state.groups
      ? { ...state, groups: state.groups.map((one) => withCount(one, counts, state.activeGroup)) }
      : state,
  )
  .on(events.setPresence, (state, { groupId, presence }) =>
    inGroup(state, groupId, () => ({ presence, unreadMessages: 0 })),
  )
  .on(events.onGetWatchParties, (state, { parties, groupId, now }) =>
    withParties(state, parties, now, (party) => party.groupId === groupId),
  )
  .on(events.onGetCurrentWatchParties, (state, { parties, now }) =>
    withParties(
      state,
      parties ?? [],
      now,
      ({ start }) => !!parties && Date.parse(start) < now - TOLERANCE,
    ),
  )
  .on(events.onCreateWatchParty, (state, { party, now }) => withParties(state, [party], now))
  .on(events.onRemoveWatchParty, (state, { wpId, groupId }) =>
    inGroup(state, groupId, ({ watchParties }) => ({
      watchParties: watchParties?.filter((party) => party.wpId !== wpId),
    })),
  )
  .on(PERSIST, atRest)
  .on(afterRestore, atRest)
  .on(resetAll, (state) => ({
    ...atRest(state),
    createGroup: initial.createGroup,
    groups: initial.groups,
    // These tables show the viewer's own score, even if the viewer hides it from others. Somebody
    // else may sign in next on this device, so remove the tables.
    predictionTables: initial.predictionTables,
  }))
  .on(seasonChanged, (state) => ({ ...state, predictionTables: initial.predictionTables }));

declare module '@/core/store/RootState' {
  interface RootState {
    group: GroupState;
  }
}
