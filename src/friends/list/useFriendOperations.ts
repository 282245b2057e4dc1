/*
 * Binds the three friendship actions to the store. Each function returns what `dispatch` returns,
 * because `FriendItem` takes a false result as a failed call and then shows the earlier state.
 */
import { useMemo } from 'react';

import { useDispatch } from '@/core/store/useDispatch';
import { acceptFriendRequest, addFriend, deleteFriendRequest } from '../state/friendActions';

/** What the buttons beside a person in a list do. */
export function useFriendOperations() {
  const dispatch = useDispatch();
  // The object and its functions stay the same while `dispatch` does, so callbacks that depend on
  // them are not made anew at each drawing.
  return useMemo(
    () => ({
      addFriend: (friend: { userId: string }) => dispatch(addFriend(friend)),
      acceptFriendRequest: (userId: string) => dispatch(acceptFriendRequest(userId)),
      deleteFriendRequest: (userId: string) => dispatch(deleteFriendRequest(userId)),
    }),
    [dispatch],
  );
}
