/*
 * Shows the joined groups from the store in a row that scrolls sideways, followed by a button for
 * a new group while the limit allows one. Opening the menu asks for the member's data, and so does
 * each reconnection. The groups pass through `useSteadyOrder` before they are drawn. A press only
 * hands a path to `onNavigate`.
 */
import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { RealTimeProvider } from '@/backend/graphql/RealTimeProvider';
import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { getMember } from '@/groups/state/groupActions';
import { joinedGroups } from '@/groups/state/joinedGroups';
import type { Membership } from '@/groups/state/membership';
import { checkForAchievements } from '@/rewards/state/achievements';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { GroupNavigationItem } from './GroupNavigationItem';

const MOST_GROUPS = 5;

interface Props {
  onNavigate: (path: string) => void;
}

/** While the menu is open, a new message mustn't move the groups away from under the finger. */
function useSteadyOrder(groups: Membership[]): Membership[] {
  // Ids in the order in which they were first seen. None is removed, so a group that goes and
  // comes back while the menu is open gets its old place again.
  const [order, setOrder] = useState<string[]>([]);
  const added = groups.map(({ id }) => id).filter((id) => !order.includes(id));
  // Setting state during the render makes React render again at once. The condition ends this,
  // since no id is new the second time. With the order a, b and the groups c, b, a, the result is
  // a, b, c.
  if (added.length) setOrder([...order, ...added]);
  // An id whose group is gone yields an empty list and so drops out. The memo keeps the array the
  // same between renders, or the effect that depends on `groups` would run after each one.
  return useMemo(
    () => order.flatMap((id) => groups.filter((group) => group.id === id)),
    [order, groups],
  );
}

/** The menu with the user's groups, side by side. */
export function GroupNavigation({ onNavigate }: Props) {
  const t = useTexts('menu.main');
  const dispatch = useDispatch();
  const reconnections = useReconnections('graphql');
  const groups = useSteadyOrder(useAppSelector(joinedGroups));
  // A limit of 0 in the settings is kept, and hides the button for a new group.
  const maxGroups = useAppSelector(({ group }) => group.settings?.maxGroups ?? MOST_GROUPS);

  // The effect doesn't read `reconnections`. It is a dependency so that a new value loads the
  // groups again.
  useEffect(() => {
    // If this fails, the groups that are already known stay.
    dispatch(getMember()).catch(() => undefined);
  }, [dispatch, reconnections]);
  useEffect(() => {
    // With ten groups or more, both checks are dispatched.
    if (groups.length >= 5) void dispatch(checkForAchievements({}, 'invited_groups_5'));
    if (groups.length >= 10) void dispatch(checkForAchievements({}, 'invited_groups_10'));
  }, [groups, dispatch]);

  return (
    <View style={styles.row}>
      <RealTimeProvider>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.groups}
        >
          {groups.map((membership) => (
            <GroupNavigationItem key={membership.id} data={membership} onClick={onNavigate} />
          ))}
          {groups.length < maxGroups && (
            <Pressable
              role="button"
              aria-label={t('create_group', 'Skapa grupp')}
              hitSlop={10}
              onPress={() => onNavigate('/groups/create')}
              style={({ pressed }) => [styles.create, pressed && styles.pressed]}
            >
              <RenderIcon name="plus" size={15} color={baseColors.black} />
            </Pressable>
          )}
        </ScrollView>
      </RealTimeProvider>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: rel(84) },
  groups: { flexGrow: 1, alignItems: 'center', gap: rel(20), paddingHorizontal: rel(20) },
  create: {
    width: rel(30),
    height: rel(30),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: rel(15),
    backgroundColor: baseColors.white,
  },
  pressed: { opacity: 0.6 },
});
