/*
 * Lists the HTTP calls around groups, with the fields that bodies bring and answers hold, written
 * as short text patterns. Calls without an `answer`, such as updategroup and shareinchat, have
 * handlers that return nothing. The last two calls are served by `comparisons`, the ones under
 * /groups by `routes`.
 */
import { AS_VIEWER, withHeaders } from '../../wire/contract';

/**
 * Spread into the POST entry, this adds an answer next to the body. The two GET entries list no
 * body, so they use it whole.
 */
const PARTY = { answer: 'wpId, startTime, endTime, userId, groupId' };
const LOOKS = 'name, mission, open, icon, color';

export const calls = withHeaders(AS_VIEWER, {
  'POST /groups/creategroup': {
    body: `userId, owner, members, ${LOOKS}`,
    answer: `
      id, userName, settings?, createdAt?, updatedAt?,
      groups {
        nextToken?,
        items {
          id, groupId, memberId, role, muted~, presence~, createdAt?, updatedAt?,
          group { id, numMembers?, ${LOOKS} }
        }
      }`,
  },
  // With these two calls the app sends a whole record from its store, so `*` allows all other
  // fields.
  'POST /groups/updategroup': { body: `userId, id, ${LOOKS}, *` },
  'POST /groups/deletegroup': { body: 'userId, groupId, *' },
  'POST /groups/watchparty': { body: 'userId, userName, groupId, startTime, endTime', ...PARTY },
  'POST /groups/watchparty_delete': { body: 'wpId, groupId' },
  'GET /groups/watchparty/': PARTY,
  'GET /groups/watchparty/:groupId': PARTY,
  'GET /groups/groupsettings': { answer: 'maxMembers, maxGroups, icons, colors, templates' },
  'POST /groups/announceinchat': { body: 'type, userName, groupId' },
  'POST /groups/shareinchat': {
    body: 'type, groupId, content { cid, prediction?, result?, score? }',
  },
  'GET /friends/profile/:userId': { answer: 'groups?' },
  'POST /friends/groupvotes': { body: 'cid, groupId, userIds', answer: '*' },
  'POST /friends/predtable': {
    body: 'groupId, userIds',
    answer: '* { userId, username, badge#, score, diff~, result }',
  },
});
