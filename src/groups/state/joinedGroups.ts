import { createSelector } from 'reselect';

import { groupsHeld } from './leaving';
import { isJoined } from './membership';

/** The group with the most unread messages comes first. */
export const joinedGroups = createSelector([groupsHeld], (groups) =>
  (groups ?? [])
    .filter(isJoined)
    .sort((one, other) => (other.unreadMessages ?? 0) - (one.unreadMessages ?? 0)),
);
