import { action } from '@/core/store/actions';
import type { GroupPredictionTable } from '@/predictions/state/records';
import type {
  ChangedMembership,
  Group,
  GroupDetails,
  Member,
  MemberRow,
  RemovedMembership,
  UnreadCount,
  WatchPartyEntry,
} from './membership';

/** The group that is being created. */
export interface NewGroup {
  name: string | null;
  open: boolean;
  /** Who will be invited. */
  members: string[];
  icon: number | null;
  color: string | number;
  mission: string;
  /** Whether the app has sent the group to the service. If no answer came, it may exist already. */
  wasSent?: boolean;
}

export const onSetSavingGroup = action<boolean>('onSetSavingGroup');
export const resetCreateGroup = action('resetCreateGroup');
export const setGroupData = action<Partial<NewGroup>>('setGroupData');
export const setMembers = action<string[]>('setGroupMembers');
/** The group whose chat the viewer looks at. Everything there counts as read. */
export const setActiveGroup = action('setActiveGroup', (groupId?: string) => ({ groupId }));

export const onGetGroups = action<Member>('onGetGroups');
export const onGetGroup = action<GroupDetails | null>('onGetGroup');
export const onSaveGroup = action<Group>('onSaveGroup');
export const onRemoveGroup = action<{ groupId: string }>('removeGroup');
export const onGroupSettings = action<Record<string, string>>('onGroupSettings');
export const onPredictionTable = action<GroupPredictionTable>('onPredictionTable');

export const onAddMembers = action<{ groupId: string; data: Record<string, MemberRow> }>(
  'addMembers',
);
export const onChangeMember = action<ChangedMembership>('changeGroupMember');
export const onRemoveMember = action<RemovedMembership>('removeMember');

export const setUnreadMessages = action<UnreadCount[]>('onUnreadMessages');
/**
 * Stores, only on the device, that the viewer has just been in the group's chat. The time is one
 * second ahead, so that a message that was just sent counts as read.
 */
export const setPresence = action('setPresence', (groupId: string) => ({
  groupId,
  presence: Date.now() + 1000,
}));

/** Replaces all watch parties of one group. */
export const onGetWatchParties = action(
  'onGetWatchParties',
  (parties: WatchPartyEntry[], groupId: string) => ({ parties, groupId, now: Date.now() }),
);
/**
 * `parties` has every party that is on now, in all groups. If a stored party has begun but is
 * missing there, it was cancelled, and is removed. If the call has failed, leave out `parties`:
 * then only parties that have ended are removed.
 */
export const onGetCurrentWatchParties = action(
  'onGetCurrentWatchParties',
  (parties?: WatchPartyEntry[]) => ({ parties, now: Date.now() }),
);
export const onCreateWatchParty = action('onCreateWatchParty', (party: WatchPartyEntry) => ({
  party,
  now: Date.now(),
}));
export const onRemoveWatchParty = action<{ wpId: string; groupId: string }>('onRemoveWatchParty');
