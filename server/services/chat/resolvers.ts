import type { Viewer } from '../../contest/viewers';
import { notYours, serviceError } from '../../graphql/errors';
import type { GraphqlShare } from '../../service';
import { isRecord, readJson } from '../../wire/json';
import type { World } from '../../world';
import { findMessage, messagesOf, setUnread, writeMessage } from '../groups/messages';
import { findGroup, isMember, mayBeShown, membershipsOf, ownRow } from '../groups/records';
import { answerSoon } from './answers';

/**
 * How many messages are taken for a page. Those of hidden members are removed afterwards, so a page
 * may be shorter.
 */
const PAGE = 25;
const SMALL_PAGE = 4;
/**
 * A test can ask for answers with "gaps" (see `Sparse` in `server/wire/members.ts`). Then an empty
 * page comes before each page of messages. It leads on with this word before the page's own token.
 */
const AFTER_GAP = 'after gap ';
/** Longer than any message of the app, which sends at most 2000 characters. */
const LONGEST_MESSAGE = 4000;
const CODES = [1, 2, 3, 4, 5, 6, 7, 8];

/** A group that doesn't exist gives the same error as one that the viewer isn't in. */
function membershipIn(world: World, viewer: Viewer, groupId: unknown, field: string) {
  const group = findGroup(world, groupId);
  const row = ownRow(group, viewer);
  if (!group || !row || !isMember(row)) throw notYours(field);
  return { group, row };
}

export const own: GraphqlShare['own'] = {
  CHATgetGroupMessages(world, viewer, { groupId, limit, nextToken }) {
    const { group } = membershipIn(world, viewer, groupId, 'CHATgetGroupMessages');
    const { sparse } = world;
    const all = messagesOf(world, group);
    // The token is the oldest message that the caller has, so new messages don't shift the pages.
    const oldest = (nextToken ?? '').replace(AFTER_GAP, '');
    const end = oldest ? all.findIndex(({ id }) => id === oldest) : all.length;
    if (end < 0) throw serviceError('InvalidToken', 'There is no such page.');
    if (sparse === 'gaps' && !nextToken?.startsWith(AFTER_GAP)) {
      return { items: [], nextToken: AFTER_GAP + oldest };
    }
    const start = Math.max(0, end - (limit > 0 ? limit : sparse ? SMALL_PAGE : PAGE));
    const items = all.slice(start, end).filter(({ memberId }) => mayBeShown(world, memberId));
    const noMore = sparse ? null : '';
    return { items: items.reverse(), nextToken: start ? all[start]!.id : noMore };
  },

  CHATcreateMessage(world, viewer, { input: { id, memberId, groupId, content } }) {
    const { group } = membershipIn(world, viewer, groupId, 'CHATcreateMessage');
    if (memberId !== viewer.userId) throw notYours('CHATcreateMessage');
    // If the app got no answer, it sends the same message again. Then return the one that is there.
    const known = findMessage(world, id);
    if (known?.memberId === memberId && known?.groupId === groupId) return known;
    if (known) throw notYours('CHATcreateMessage');
    if (!id || !content.trim()) throw serviceError('EmptyMessage', 'The message is empty.');
    if (content.length > LONGEST_MESSAGE) throw serviceError('TooLong', 'The message is too long.');
    answerSoon(world, group, memberId);
    return writeMessage(world, group, { id, memberId, content, messageType: null });
  },

  CHATaddReaction(world, viewer, { input }) {
    const message = findMessage(world, input.id);
    if (!message) throw notYours('CHATaddReaction');
    membershipIn(world, viewer, message.groupId, 'CHATaddReaction');
    const given = readJson(input.reactions);
    if (!isRecord(given) || Object.keys(given).join() !== viewer.userId) {
      throw notYours('CHATaddReaction');
    }
    if (!CODES.includes(given[viewer.userId] as number)) {
      throw serviceError('UnknownReaction', 'A reaction is a number from 1 to 8.');
    }
    const before = readJson(message.reactions);
    const all = Array.isArray(before) ? before : [];
    const place = all.findIndex((one) => isRecord(one) && viewer.userId in one);
    message.reactions = JSON.stringify(place < 0 ? [...all, given] : all.with(place, given));
    return message;
  },

  CHATsetUserRead(world, viewer, { groupId }) {
    const { group, row } = membershipIn(world, viewer, groupId, 'CHATsetUserRead');
    return setUnread(world, group, row, 0);
  },

  CHATgetUserUnreadMessages(world, viewer) {
    const items = membershipsOf(world, viewer)
      .filter(([, { unread }]) => unread)
      .map(([group, { unread }]) => ({ groupId: group.id, count: unread }));
    return items.length || !world.sparse ? { userId: viewer.userId, items } : null;
  },
};
