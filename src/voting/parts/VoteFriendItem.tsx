import { StyleSheet, TouchableOpacity, View } from 'react-native';

import { fullName } from '@/backend/user/people';
import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { B, P } from '@/ui/text/textStyles';
import type { VotingFriend } from '../state/selectors';
import { VotesView } from './VotesView';

interface Props {
  friend: VotingFriend;
  rounds: number;
  programShort?: string;
  /** Called when the row is pressed. */
  openOverlay: (friend: VotingFriend) => void;
}

/** A friend with the hearts that they gave an entry. */
export function VoteFriendItem({ friend, rounds, programShort, openOverlay }: Props) {
  const { username, jury, vote } = friend;
  return (
    <TouchableOpacity role="button" onPress={() => openOverlay(friend)} style={styles.row}>
      <ProfileAvatarImage user={friend} jury={jury} style={styles.picture} />
      <View style={styles.texts}>
        <B numberOfLines={1} style={styles.name}>
          {username}
        </B>
        <P numberOfLines={1} style={styles.fullName}>
          {fullName(friend) || ' '}
        </P>
        <VotesView
          mode="friend"
          votes={vote}
          jury={jury}
          rounds={rounds}
          programShort={programShort}
          direction="vertical"
          useGray
        />
      </View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: rel(10) },
  picture: { width: rel(64), height: rel(64), backgroundColor: 'white' },
  texts: { flex: 1, alignItems: 'flex-start', marginLeft: rel(16) },
  name: { color: baseColors.black, fontSize: rel(16) },
  fullName: { textAlign: 'left' },
});
