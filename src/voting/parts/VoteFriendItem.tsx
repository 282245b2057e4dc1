/*
 * Draws a friend's picture, names and hearts as one button that opens the friend's profile.
 */
import { StyleSheet } from 'react-native';

import { openProfile } from '@/backend/user/people';
import { rel } from '@/core/deviceMetrics';
import { Touchable } from '@/ui/controls/Touchable';
import { baseColors } from '@/ui/colorStyles';
import { Names } from '@/ui/people/Names';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import type { VotingFriend } from '../state/selectors';
import { VotesView } from './VotesView';

interface Props {
  friend: VotingFriend;
  rounds: number;
}

/**
 * The hearts come with the friend and not from the store. This component has no memo, so it is
 * drawn whenever its row is, and FriendColumns has to keep the rows the same.
 */
export function VoteFriendItem({ friend, rounds }: Props) {
  const { jury, vote } = friend;
  return (
    <Touchable role="button" onPress={() => openProfile(friend.userId)} style={styles.row}>
      <ProfileAvatarImage user={friend} jury={jury} style={styles.picture} />
      <Names person={friend} look={look}>
        <VotesView
          mode="friend"
          votes={vote}
          jury={jury}
          rounds={rounds}
          direction="vertical"
          useGray
        />
      </Names>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: rel(10) },
  picture: { width: rel(64), height: rel(64), backgroundColor: 'white' },
});

/**
 * Names takes its styles as one object, so these stand apart from the styles used here.
 */
const look = StyleSheet.create({
  names: { alignItems: 'flex-start', marginLeft: rel(16) },
  fullName: { marginBottom: 4, color: baseColors.black },
});
