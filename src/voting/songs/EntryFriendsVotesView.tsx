/*
 * Shows the friends' hearts for one entry in columns, or a notice when there are none;
 * `useFriendsVotes` supplies the votes and tells whether an answer is still due.
 */
import { StyleSheet } from 'react-native';

import { isPhone } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { HandleFriendsInfo } from '@/ui/status/HandleFriendsInfo';
import { FriendColumns } from '../parts/FriendColumns';
import { useFriendsVotes } from '../parts/useFriendsVotes';

/** This fetches the friends' votes when it is mounted, so mount it only while its tab is open. */
export function EntryFriendsVotesView({ entryId, rounds }: { entryId: number; rounds: number }) {
  const { friendsVotes, haveFriends, isAsking } = useFriendsVotes(entryId);
  const lockDown = useAppSelector(({ app }) => app.lockdown);
  // The notice would be premature before the answer. Votes already known don't wait: they show at
  // once, with `isFilling` set.
  if (!friendsVotes.length && isAsking) return null;
  if (!friendsVotes.length) {
    return <HandleFriendsInfo isVote haveFriends={haveFriends} lockDown={lockDown} />;
  }
  return (
    <FriendColumns
      entryId={entryId}
      friends={friendsVotes}
      isFilling={isAsking}
      rounds={rounds}
      padding={ROOM}
      rowStyle={styles.row}
    />
  );
}

/**
 * May stand below the component, which reads it only when rendering.
 */
const ROOM = { top: 20, bottom: 160 };

const styles = StyleSheet.create({
  row: { width: isPhone ? '100%' : '90%', alignSelf: 'center', paddingHorizontal: 20 },
});
