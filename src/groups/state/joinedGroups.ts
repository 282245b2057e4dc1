import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { isJoined } from './membership';

/** The user's groups without invitations, those with the most unread messages first. */
export const joinedGroups = createSelector([({ group }: RootState) => group.groups], (groups) =>
  (groups ?? [])
    .filter(isJoined)
    .sort((one, other) => (other.unreadMessages ?? 0) - (one.unreadMessages ?? 0)),
);
