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
  /** The draft was sent, so the service may have made a group of it. */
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
 * Notes on the device that the viewer has just been in the group's chat. The time is one second
 * ahead, so that a message that was just sent counts as read.
 */
export const setPresence = action('setPresence', (groupId: string) => ({
  groupId,
  presence: Date.now() + 1000,
}));

/** The parties of one group replace those that it had. */
export const onGetWatchParties = action(
  'onGetWatchParties',
  (parties: WatchPartyEntry[], groupId: string) => ({ parties, groupId, now: Date.now() }),
);
/**
 * `parties` has at least the current parties of all groups. A stored one that has begun and isn't
 * among them was cancelled. Those to come stay. Without `parties`, only those that are over are
 * removed.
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
