import { orNull, readOrder, text, wrongCall } from '../../control/readOrder';
import type { Service } from '../../service';
import type { JsonRecord } from '../../wire/json';
import type { World } from '../../world';
import { findMessage, keepMessage, writeEvents, type Written } from '../groups/messages';
import { findGroup, isMember, ownRow, rowOf } from '../groups/records';
import { own } from './resolvers';
import { schema } from './schema';

const time = { is: (value: unknown) => !Number.isNaN(Date.parse(`${value}`)), words: 'a time' };
const directed = {
  id: text,
  groupId: text,
  memberId: text,
  content: { is: (value: unknown) => typeof value === 'string', words: 'a text' },
  createdAt: time,
  messageType: orNull(text),
  reactions: orNull(text),
};

/**
 * Stores a message that somebody writes through `/control` (see `docs/director.md`), unless its
 * `id` is known. The group's members get `event`, so the stored message is copied into it.
 */
function keepDirected(world: World, event: JsonRecord) {
  const { groupId, ...written } = readOrder(event, directed, ['groupId', 'memberId', 'content']);
  const group = findGroup(world, groupId);
  if (!group) throw wrongCall(`There is no group "${groupId}".`);
  const message =
    findMessage(world, written.id) ??
    keepMessage(world, group, { messageType: null, ...written } as Written);
  Object.assign(event, message);
}

/** The messages of the groups, and how many each member hasn't read. */
export const chat: Service = {
  onSong: writeEvents,
  graphql: {
    schema,
    own,
    events: {
      onCreateMessage: {
        apply: keepDirected,
        mayHear: (world, viewer, { groupId }) =>
          !!viewer && isMember(ownRow(findGroup(world, groupId), viewer)),
      },
      onUserUnreadMessages: {
        apply: (world, { userId, groupId, count }) => {
          const row = rowOf(findGroup(world, groupId), String(userId));
          if (row) row.unread = Number(count) || 0;
        },
      },
    },
  },
};
