import { useEffect, useMemo, useState } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { clearTimer } from '@/core/life/lifeActions';
import { onReconnection, useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { friendsToAsk, getFriendsVote } from '../state/getFriendsVote';
import { friendsVotesForEntry, type VotingFriend } from '../state/selectors';

/** Fetches which friends gave an entry hearts, and returns those that are known so far. */
export function useFriendsVotes(entryId: number): {
  friendsVotes: VotingFriend[];
  haveFriends: boolean;
  /** While this is true, an empty list doesn't mean that no friend has voted. */
  isAsking: boolean;
} {
  const dispatch = useDispatch();
  const reconnections = useReconnections('friends');
  const friends = useAppSelector((state) => currentUser(state)?.friends);
  const users = useAppSelector(({ votes }) => votes.users);
  // The effect below depends on this, and not on `friends`, because each change of that list would
  // cause a call.
  const canAsk = friendsToAsk(friends).length > 0;
  const [answered, setAnswered] = useState(0);
  // `getFriendsVote` asks only once a minute, even after a failure. When the connection is back, it
  // may ask at once.
  useEffect(
    () =>
      onReconnection(() => dispatch(clearTimer({ timer: 'friendVotes', id: entryId })), 'friends'),
    [dispatch, entryId],
  );
  useEffect(() => {
    if (entryId && canAsk) {
      void dispatch(getFriendsVote(entryId)).then(() => setAnswered(entryId));
    }
  }, [dispatch, entryId, canAsk, reconnections]);
  const isAsking = canAsk && answered !== entryId;
  return useMemo(
    () => ({
      friendsVotes: friendsVotesForEntry(friends, users, entryId),
      haveFriends: Object.keys(friends ?? {}).length > 0,
      isAsking,
    }),
    [friends, users, entryId, isAsking],
  );
}
