import { memo, useCallback, useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { byUsername, isFriend } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { isPhone, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { FriendItem } from '@/friends/parts/FriendItem';
import { baseColors } from '@/ui/colorStyles';
import { List } from '@/ui/list/List';
import { HandleFriendsInfo } from '@/ui/status/HandleFriendsInfo';
import { useJuryColors } from '@/ui/theme/useJury';

/** Lets the last row scroll up from under the button that floats over the list. */
const PADDING = { top: rel(20), bottom: rel(150) };

type Row = UserRecord & { isChosen?: boolean };

const keyOf = ({ userId }: Row) => userId;

/**
 * Sorts the friends by name. A tablet shows two columns, to be read downwards. But the list fills
 * them row by row, so this takes a friend from each half of the names in turn.
 */
function inOrder(entries: Row[]): Row[] {
  const friends = entries.filter(isFriend).sort(byUsername);
  if (isPhone) return friends;
  const left = Math.ceil(friends.length / 2);
  return friends.map((_, at) => friends[Math.floor(at / 2) + (at % 2) * left]);
}

interface Props {
  chosen?: string;
  onPress: (friend: { userId: string }) => void;
}

export const FriendChoice = memo(function FriendChoice({ chosen, onPress }: Props) {
  const entries = useAppSelector((state) => currentUser(state)?.friends);
  const { main, light } = useJuryColors();
  const colors = useMemo(() => ({ main, light, tx: baseColors.black, dv: main }), [main, light]);
  const friends = useMemo(() => inOrder(Object.values(entries ?? {})), [entries]);
  const rows = useMemo(
    () => friends.map((row) => (row.userId === chosen ? { ...row, isChosen: true } : row)),
    [friends, chosen],
  );
  const draw = useCallback(
    (row: Row) => (
      <FriendItem
        isCardShare
        friend={row}
        isSelected={row.isChosen}
        setSelected={onPress}
        colors={colors}
      />
    ),
    [onPress, colors],
  );

  if (!Object.keys(entries ?? {}).length) return <HandleFriendsInfo />;
  return (
    <List
      name="recipients"
      rows={rows}
      keyOf={keyOf}
      draw={draw}
      columns={isPhone ? undefined : 2}
      usualHeight={84}
      padding={PADDING}
      style={!isPhone && styles.columns}
    />
  );
});

const styles = StyleSheet.create({ columns: { width: '90%', alignSelf: 'center' } });
