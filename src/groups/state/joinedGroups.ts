import { createSelector } from 'reselect';

import { groupsHeld } from './leaving';
import { isJoined } from './membership';

/** The user's groups without invitations, those with the most unread messages first. */
export const joinedGroups = createSelector([groupsHeld], (groups) =>
  (groups ?? [])
    .filter(isJoined)
    .sort((one, other) => (other.unreadMessages ?? 0) - (one.unreadMessages ?? 0)),
);
