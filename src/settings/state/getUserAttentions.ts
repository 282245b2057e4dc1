import { createSelector } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';

/** How many friend requests and invitations to groups the user hasn't answered. */
export const getUserAttentions = createSelector(
  [currentUser, ({ group }: RootState) => group.groups],
  (user, groups) => ({
    requests: Object.values(user?.friends ?? {}).filter(
      (friend) => friend.state === 'REQUEST_RECEIVED',
    ).length,
    groups: (groups ?? []).filter((membership) => membership?.role === 'PENDING').length,
  }),
);
