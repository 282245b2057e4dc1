import { useCallback, useMemo, type ReactElement } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { weakMapMemoize } from 'reselect';

import { isPhone } from '@/core/deviceMetrics';
import { List } from '@/ui/list/List';
import type { VotingFriend } from '../state/selectors';
import { VoteFriendItem } from './VoteFriendItem';

interface Props {
  entryId: number;
  friends: VotingFriend[];
  /** Whether the votes of more friends may still come. */
  isFilling: boolean;
  rounds: number;
  header?: ReactElement;
  padding: { top?: number; bottom: number };
  /** The style of each row. Pass the same object each time, because a new one redraws every row. */
  rowStyle: StyleProp<ViewStyle>;
}

/** Friends side by side. The same friends are always the same row, so that it isn't redrawn. */
const rowOf = weakMapMemoize((...friends: VotingFriend[]) => friends);

/**
 * A tablet shows two columns, to be read downwards. So each row has a friend from the first half
 * and one from the second.
 */
function rowsOf(friends: VotingFriend[]): VotingFriend[][] {
  const length = isPhone ? friends.length : Math.ceil(friends.length / 2);
  const others = friends.slice(length);
  return friends.slice(0, length).map((friend, at) => rowOf(friend, ...others.slice(at, at + 1)));
}

const keyOf = ([{ userId }]: VotingFriend[]) => userId;

/** The friends who gave an entry hearts: in one column, on a tablet in two. */
export function FriendColumns({ entryId, friends, rounds, rowStyle, ...rest }: Props) {
  const rows = useMemo(() => rowsOf(friends), [friends]);
  const draw = useCallback(
    (row: VotingFriend[]) => (
      <View style={[styles.row, rowStyle]}>
        {row.map((friend, column) => (
          <View key={column} style={styles.column}>
            <VoteFriendItem friend={friend} rounds={rounds} />
          </View>
        ))}
        {!isPhone && row.length === 1 && <View style={styles.column} />}
      </View>
    ),
    [rounds, rowStyle],
  );
  return <List name={`voters-${entryId}`} usualHeight={90} {...{ rows, keyOf, draw }} {...rest} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  column: { flex: 1 },
});
