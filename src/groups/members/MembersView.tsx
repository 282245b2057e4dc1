/*
 * Lists a group's members and invited people under sticky headers. `modeOf` works out what the
 * viewer may do; the result decides whether `rowsOf` adds the row for inviting and which buttons
 * `GroupMemberControls` gives each person. Inviting opens `InviteFriends` in an overlay.
 */
import { useCallback, useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { navigationHeight } from '@/core/deviceMetrics';
import { openOverlay } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { AddButton } from '@/friends/parts/AddButton';
import { defaultProfileStyle, PAGE_COLOR } from '@/ui/colorStyles';
import { List } from '@/ui/list/List';
import { SectionHeadline } from '@/ui/text/SectionHeadline';
import { useJury } from '@/ui/theme/useJury';
import { useGroupRefresh } from '../parts/useGroupRefresh';
import { UserListItem } from '../parts/UserListItem';
import { useProfiles } from '../parts/useProfiles';
import type { GroupMember, MatchedGroup } from '../state/matchGroupMembers';
import { GroupMemberControls } from './GroupMemberControls';
import { InviteFriends } from './InviteFriends';

type Row = 'add' | 'members' | 'invites' | GroupMember;

/** What the viewer may do: remove and invite, only invite, or nothing. */
function modeOf({ id, members = [], open, role }: MatchedGroup) {
  // `id` is the viewer's own membership, so this finds their row among the members. While
  // `members` is missing, nobody counts as admin.
  if (members.some((row) => row.id === id && row.role === 'OWNER')) return 'admin';
  // Someone who is only invited can't invite others, even if the group is open.
  return open && role !== 'PENDING' ? 'open' : 'locked';
}

/**
 * A section without people loses its header too. Two members, the owner and one invited person,
 * seen by someone who may invite, give 7 rows: add, members, the two members, the owner, invites,
 * the invited person.
 */
function rowsOf(members: GroupMember[], mayInvite: boolean): Row[] {
  const having = (role: GroupMember['role']) => members.filter((row) => row.role === role);
  const under = (header: Row, rows: Row[]) => (rows.length ? [header, ...rows] : []);
  return [
    ...(mayInvite ? (['add'] as const) : []),
    ...under('members', [...having('MEMBER'), ...having('OWNER')]),
    ...under('invites', having('PENDING')),
  ];
}

const isHeader = (row: Row) => row === 'members' || row === 'invites';
/**
 * The prefix keeps the markers apart from member ids.
 */
const keyOf = (row: Row) => (typeof row === 'string' ? `header-${row}` : row.memberId);
const kindOf = (row: Row) => (typeof row === 'string' ? row : 'member');

export function MembersView({ group }: { group: MatchedGroup }) {
  const { members } = group;
  const t = useTexts('group.members');
  const dispatch = useDispatch();
  const jury = useJury(undefined);
  const mode = modeOf(group);
  useGroupRefresh(group);
  // Until the members are known, the list is empty and has no row for inviting either.
  const rows = useMemo(() => (members ? rowsOf(members, mode !== 'locked') : []), [members, mode]);
  // The viewer's friends and requests are kept up to date anyway, so load only the other members'
  // profiles.
  useProfiles(members?.filter(({ state }) => !state));

  // Must change with `group`: `GroupMemberControls` counts the group's members to decide whether
  // removing one deletes the whole group, and an old count could lead to the wrong question.
  const draw = useCallback(
    (row: Row) => {
      if (row === 'add') {
        const label = t('btn_add_friends', 'Lägg till vänner');
        const overlay = <InviteFriends groupId={group.groupId} overlayName={label} />;
        return (
          <AddButton
            label={label}
            colors={{ ...defaultProfileStyle(null, null, jury), light: PAGE_COLOR }}
            onPress={() => dispatch(openOverlay(overlay))}
          />
        );
      }
      // "add" is dealt with above, so the strings left are the two headers. After this block,
      // `row` is a member.
      if (typeof row === 'string') {
        return (
          <SectionHeadline textStyle={styles.header}>
            {row === 'members' ? t('members', 'Medlemmar') : t('invites', 'Inbjudna')}
          </SectionHeadline>
        );
      }
      return (
        <UserListItem friend={row} clickable>
          <GroupMemberControls member={row} group={group} mode={mode} />
        </UserListItem>
      );
    },
    [t, dispatch, group, mode, jury],
  );

  // The bottom padding lets the last row scroll clear of a navigation bar of `navigationHeight`,
  // with 20 to spare.
  return (
    <List
      name="members"
      {...{ rows, keyOf, kindOf, draw }}
      sticks={isHeader}
      usualHeight={80}
      padding={{ bottom: navigationHeight + 20 }}
    />
  );
}

const styles = StyleSheet.create({ header: { fontFamily: 'Kanto-Bold', fontSize: 16 } });
