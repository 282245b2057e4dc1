import { currentUser } from '@/backend/currentUser';
import { useAppSelector } from '@/core/useAppSelector';
import { HandleFriendsInfo } from '@/ui/HandleFriendsInfo';

/** What the viewer's friends have voted for an artist. */
export function ArtistFriendsView() {
  const haveFriends = useAppSelector(
    (state) => Object.keys(currentUser(state)?.friends ?? {}).length > 0,
  );
  return <HandleFriendsInfo haveFriends={haveFriends} />;
}
