/*
 * Shows the viewer's invitations and groups as one list that mixes marker strings with
 * memberships. `useFreshGroups` reads the groups from the store and requests new ones, `groupRows`
 * puts them in order, and `draw` turns each row into its component. `locked` is worked out once
 * here and decides about the warning row, the create button and the accept buttons.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { AddButton } from '@/friends/parts/AddButton';
import type { ProfilePageProps } from '@/friends/parts/ProfilePageProps';
import { checkForAchievements } from '@/rewards/state/achievements';
import { List } from '@/ui/list/List';
import { SectionHeadline } from '@/ui/text/SectionHeadline';
import { I } from '@/ui/text/textStyles';
import { getMember } from '../state/groupActions';
import { groupsHeld } from '../state/leaving';
import { maxGroupsOf } from '../state/limits';
import { isJoined } from '../state/membership';
import { GroupListItem } from './GroupListItem';
import { groupRows, type GroupRow } from './groupRows';

/**
 * Headers stick only in longer lists. One joined group gives 4 rows (create, mine, the group,
 * end), so nothing sticks; three give 6, and the header sticks.
 */
const MOST_ROWS_UNSTUCK = 5;

/**
 * `groupRows` adds each marker at most once, so a marker can be its own key. The prefix keeps an
 * id from clashing with one.
 */
const keyOf = (row: GroupRow) => (typeof row === 'string' ? row : `group-${row.id}`);
/**
 * Invitations and joined groups are built differently, so the role tells them apart as kinds.
 */
const kindOf = (row: GroupRow) => (typeof row === 'string' ? row : row.role);
const isHeader = (row: GroupRow) => row === 'invites' || row === 'mine';

/** Returns the groups that the device knows and, once they are loaded, those from the service. */
function useFreshGroups() {
  const dispatch = useDispatch();
  const reconnections = useReconnections('graphql');
  const groups = useAppSelector(groupsHeld);
  // Loads on opening and again after each reconnection. A failure is swallowed, and the view goes
  // on with what the store holds.
  useEffect(() => void dispatch(getMember()).catch(() => {}), [dispatch, reconnections]);
  // Runs again whenever the groups change, so the check can be dispatched repeatedly. Owning a
  // group isn't enough: one with the role `MEMBER` is needed.
  useEffect(() => {
    const hasJoinedOne = groups?.some(({ role }) => role === 'MEMBER');
    if (hasJoinedOne) void dispatch(checkForAchievements({}, 'joined_group'));
  }, [dispatch, groups]);
  return groups;
}

/** The tab of the viewer's own profile with invitations and groups. */
export function UserGroupView({ colors }: ProfilePageProps) {
  const t = useTexts('profile.groups');
  const navigate = useNavigate();
  const groups = useFreshGroups();
  const maxGroups = useAppSelector(maxGroupsOf);
  // Invitations don't count towards the limit. With a limit of 10, nine joined groups and three
  // invitations leave the viewer free to join one more.
  const locked = (groups ?? []).filter(isJoined).length >= maxGroups;
  // Unknown groups give no rows at all, not even the create button. An empty array gives create,
  // gap and end.
  const rows = useMemo(() => (groups ? groupRows(groups, locked) : []), [groups, locked]);

  function draw(row: GroupRow) {
    const band = { backgroundColor: colors.light };
    switch (row) {
      case 'create':
        return (
          <AddButton
            label={
              locked
                ? t('in_ten', 'Du är med i {{maxGroups}} grupper', { maxGroups })
                : t('create_group', 'Skapa grupp')
            }
            colors={colors}
            disabled={locked}
            onPress={() => void navigate('/groups/create')}
          />
        );
      case 'invites':
      case 'mine':
        return (
          <SectionHeadline
            backgroundStyle={{ backgroundColor: colors.main }}
            textStyle={{ fontSize: rel(24), color: colors.tx }}
          >
            {row === 'mine' ? t('my_groups', 'Mina grupper') : t('invites', 'Inbjudningar')}
          </SectionHeadline>
        );
      case 'warning':
        return (
          <I style={[styles.warning, band, { color: colors.tx }]}>
            {t(
              'too_many',
              'Hoppsan! Du är redan med i max antal grupper. Lämna en grupp om du vill vara med i en ny.',
            )}
          </I>
        );
      case 'gap':
        return <View style={[styles.gap, band]} />;
      case 'end':
        return <View style={styles.end} />;
      // All markers are handled above, so `row` can only be a membership here.
      default:
        return <GroupListItem {...{ colors, locked }} membership={row} />;
    }
  }

  return (
    <List
      name="groups"
      {...{ rows, keyOf, kindOf, draw }}
      sticks={rows.length > MOST_ROWS_UNSTUCK ? isHeader : undefined}
      usualHeight={80}
      style={{ backgroundColor: colors.main }}
    />
  );
}

const styles = StyleSheet.create({
  warning: { padding: rel(16), fontSize: 14, textAlign: 'center' },
  gap: { height: rel(40) },
  end: { height: rel(180) },
});
