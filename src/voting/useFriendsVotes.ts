/*
 * Reads the friends' votes for one entry from the store, while an effect separately requests them,
 * so callers get what is stored without waiting.
 */
import { useEffect, useMemo } from 'react';

import { currentUser } from '@/backend/currentUser';
import { useAppSelector } from '@/core/useAppSelector';
import { useDispatch } from '@/core/useDispatch';
import { getFriendsVote } from './getFriendsVote';
import { friendsVotesForEntry, type VotingFriend } from './selectors';

/** The friends who gave an entry hearts, asked for anew whenever a screen begins to show them. */
export function useFriendsVotes(entryId: number): {
  friendsVotes: VotingFriend[];
  /**
   * Depends on the friend list alone, whatever the votes; without a user it is false.
   */
  haveFriends: boolean;
} {
  const dispatch = useDispatch();
  const friends = useAppSelector((state) => currentUser(state)?.friends);
  const users = useAppSelector(({ votes }) => votes.users);
  // Runs on mount and when the entry changes; entry 0 requests nothing.
  useEffect(() => {
    if (entryId) void dispatch(getFriendsVote(entryId));
  }, [dispatch, entryId]);
  return useMemo(
    () => ({
      friendsVotes: friendsVotesForEntry(friends, users, entryId),
      haveFriends: Object.keys(friends ?? {}).length > 0,
    }),
    [friends, users, entryId],
  );
}
