import { isFriend } from '@/backend/user/people';
import type { Unfollows } from '@/backend/user/userEvents';
import { userData, type UserRecord } from '@/backend/user/userRecord';
import { unfollowedIds } from '@/backend/user/userSlice';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { FriendEntry } from './people';

/**
 * Somebody as the services have sent them; `personOf` makes their fields uniform. Until their
 * profile is loaded, `userId` is missing, and only `friends` or `feedUnfollowing` may be known.
 */
export interface CachedProfile extends Partial<FriendEntry> {
  /** `missing` and `deleted` are both true if the profile service's answer lacks this person. */
  missing?: boolean;
  deleted?: boolean;
  friends?: UserRecord[];
  feedUnfollowing?: number[];
}

/** People who aren't friends, by their id. They stay after a sign-out. */
export type PalvoUsersState = Record<string, CachedProfile>;

export const palvoUserReceived = action<{ result: FriendEntry[]; requested: string | string[] }>(
  'palvoUserReceived',
);
export const palvoUserFriendsReceived = action(
  'palvoUserFriendsReceived',
  (list: FriendEntry[], user: { userId: string }) => ({ list, user }),
);
export const palvoUserUnfollows = action<Unfollows>('palvoUser_unfollows');

const adding = (users: PalvoUsersState, userId: string, fields: CachedProfile) => ({
  ...users,
  [userId]: { ...users[userId], ...fields },
});

export const palvoUsersReducer = reducerOf<PalvoUsersState>({})
  .on(palvoUserReceived, (users, { result, requested }) => {
    const found = new Map(result.map((user) => [user.userId, user]));
    const entries = [requested]
      .flat()
      .filter(Boolean)
      .map((userId) => [userId, found.get(userId) ?? { userId, missing: true, deleted: true }]);
    return { ...users, ...Object.fromEntries(entries) };
  })
  .on(palvoUserFriendsReceived, (users, { list, user }) => {
    const friends = list.filter(isFriend);
    return adding(users, user.userId, {
      friends: friends.map((one) => userData<object>(one, one)),
    });
  })
  .on(palvoUserUnfollows, (users, { userId, ids }) =>
    userId ? adding(users, userId, { feedUnfollowing: unfollowedIds(ids) }) : users,
  );

declare module '@/core/store/RootState' {
  interface RootState {
    palvoUsers: PalvoUsersState;
  }
}
