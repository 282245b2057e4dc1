import { StyleSheet, View } from 'react-native';

import { isPhone } from '@/core/deviceMetrics';
import type { VotingFriend } from '../state/selectors';
import { VoteFriendItem } from './VoteFriendItem';

interface Props {
  friends: VotingFriend[];
  rounds: number;
}

export function FriendColumns({ friends, rounds }: Props) {
  const half = isPhone ? friends.length : Math.ceil(friends.length / 2);
  const columns = isPhone ? [friends] : [friends.slice(0, half), friends.slice(half)];
  return (
    <View style={styles.columns}>
      {columns.map((column, index) => (
        <View key={index} style={styles.column}>
          {column.map((friend) => (
            <VoteFriendItem key={friend.userId} friend={friend} rounds={rounds} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 20 },
  column: { flex: 1 },
});
