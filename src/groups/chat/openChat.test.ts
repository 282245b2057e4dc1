/*
 * Runs the chat's actions against the real store and faked services, to check reading, marking as
 * read and reactions when answers are late, lost or empty. Each test gives `openChat` a function
 * that answers the calls, then dispatches actions and moves the fake clock on with `pass`. Answers
 * from `heldBack` wait for their `release`, which lets a test fix the order in which they arrive.
 * The checks look at the store and at the list of calls sent.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { chatOf, messageHeard, olderLetGo, type ChatMessage } from '../state/chat/chatSlice';
import { updateGroupMember } from '../state/groupActions';
import { onGetGroups, setActiveGroup, setUnreadMessages } from '../state/groupEvents';
import { readFirstPage, readOlderPage, setReaction } from './chatActions';
import { keepRead } from './keepRead';

const { dispatch, getState } = globalStore;
const groupId = 'g0';

/**
 * A higher `n` means a newer message, one second apart, so tests can compare ids as numbers to
 * check the order.
 */
const message = (n: number): ChatMessage => ({
  id: String(n),
  memberId: 'vera',
  createdAt: new Date(1_800_000_000_000 + n * 1000).toISOString(),
});

interface Call {
  query: string;
  variables: { nextToken?: string; input: { reactions: string } };
}

/**
 * Signs in a viewer who is in one group. Every call gets its answer from `answer`. The returned
 * function takes the name of an operation, and lists the calls of this operation so far.
 */
function openChat(answer: (call: Call) => unknown) {
  const sent = startFakeServices(async ({ body }) => ({ body: await answer(body as Call) }));
  signIn();
  const membership = { id: 'g0-lo', groupId, role: 'MEMBER' as const, unreadMessages: 1 };
  dispatch(onGetGroups({ groups: { items: [membership] } }));
  // Filters at the moment of asking, so later calls are included. The name only has to occur
  // somewhere in the text of the query.
  return (name: string) => sent.filter(({ body }) => (body as Call).query.includes(name));
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an open chat counts as read at once, and the service is told now and then, until it knows', async () => {
  // The answer function reads this at each call, so switching it affects the calls from then on.
  let isDown = false;
  const sent = openChat(() => (isDown ? { errors: [{ errorType: 'DB_ERROR' }] } : { data: {} }));
  const unread = () => getState().group.groups?.[0].unreadMessages;
  const close = keepRead(groupId);
  // Collects the different counts seen after each round. A single moment with 1 unread message
  // would leave a second entry.
  const counts = new Set<number | undefined>();
  // 300 rounds of 33 ms make about 10 seconds. In that time, 300 messages may cause only 4 to 7
  // calls.
  for (let n = 0; n < 300; n += 1) {
    dispatch(messageHeard({ groupId, message: message(n) }));
    dispatch(setUnreadMessages([{ groupId, count: 1 }]));
    counts.add(unread());
    await pass(33);
  }
  expect([...counts]).toEqual([0]);
  const calls = () => sent('SetUserRead').length;
  expect(calls()).toBeGreaterThan(3);
  expect(calls()).toBeLessThan(8);

  await pass(5000);
  // After the last mark has got through, a whole minute without news must bring no further call.
  const before = calls();
  await pass(60_000);
  expect(calls()).toBe(before);
  isDown = true;
  dispatch(messageHeard({ groupId, message: message(300) }));
  await pass(5000);
  isDown = false;
  // The attempts made while the service was down are counted here. Exactly one more may follow:
  // the repeat that succeeds also ends the repeating.
  const failed = calls();
  await pass(60_000);
  expect(calls()).toBe(failed + 1);

  // From here on the chat is no longer kept read, so a new count stays as it comes.
  close();
  dispatch(setUnreadMessages([{ groupId, count: 2 }]));
  expect(unread()).toBe(2);
});

test.each([
  ['nothing newer has come', 0, true],
  ['there is something that nobody has seen', 1, false],
])('a lost mark on leaving is sent again if %s', async (_, count, isRepeated) => {
  let isDown = false;
  const sent = openChat(() => (isDown ? { errors: [{ errorType: 'DB_ERROR' }] } : { data: {} }));
  const close = keepRead(groupId);
  await pass(5000);
  isDown = true;
  dispatch(messageHeard({ groupId, message: message(1) }));
  await pass(10);
  close();
  // Lets the call made on leaving fail while `isDown` is still true. If the service came back
  // first, no mark would be lost.
  await pass(10);
  const before = sent('SetUserRead').length;
  // With a count of 1, something has come that the viewer hasn't seen, and a repeated mark would
  // wrongly clear it.
  dispatch(setUnreadMessages([{ groupId, count }]));
  isDown = false;
  await pass(60_000);
  expect(sent('SetUserRead').length > before).toBe(isRepeated);
});

test('a late answer to the viewer’s presence clears only a chat that is still open', async () => {
  const { answer, release } = heldBack();
  openChat(async () => {
    await answer;
    return { data: { GROUPupdateGroupMember: { id: 'g0-lo', groupId, presence: 1 } } };
  });
  dispatch(setActiveGroup(groupId));
  // Not awaited here, because the answer is held back until `release` and the test would hang.
  const saying = dispatch(updateGroupMember('g0-lo', { presence: 1 }));
  // The chat is left and gets 3 unread messages before the answer comes. The action still
  // succeeds, but must leave those 3 alone.
  dispatch(setActiveGroup());
  dispatch(setUnreadMessages([{ groupId, count: 3 }]));
  release();
  expect(await saying).toBe(true);
  expect(getState().group.groups?.[0].unreadMessages).toBe(3);
});

test('of two quick reactions the last one arrives last, and a late first page undoes neither', async () => {
  // Two separate holds: one for the first page, one for the first reaction, so that each can be
  // released by itself.
  const [page, first] = [heldBack(), heldBack()];
  // The page brings message 1 as it was before any reaction. Stored as it is, it would wipe out
  // what the viewer has chosen since.
  const items = [{ ...message(1), reactions: '[]' }];
  const sent = openChat(async ({ query, variables }) => {
    if (!query.includes('AddReaction')) {
      await page.answer;
      return { data: { CHATgetGroupMessages: { items } } };
    }
    if (sent('AddReaction').length === 1) await first.answer;
    const { reactions } = variables.input;
    return { data: { CHATaddReaction: { id: '1', groupId, reactions } } };
  });
  const shown = () => chatOf(getState(), groupId).messages[0].reactions;
  dispatch(messageHeard({ groupId, message: message(1) }));
  void dispatch(readFirstPage(groupId));
  for (const code of [1, 2, 3]) void dispatch(setReaction('1', code));
  await pass(100);
  // Codes 1, 2 and 3 come at once, but only one call may be under way. After its answer just one
  // more goes out, so the three choices make two calls, and 3 is what shows.
  expect(sent('AddReaction')).toHaveLength(1);
  first.release();
  await pass(100);
  expect(sent('AddReaction')).toHaveLength(2);
  expect(shown()).toBe('{"lo":3}');
  page.release();
  await pass(100);
  expect(shown()).toBe('{"lo":3}');
});

test('dozens of events hide no message, and empty pages end no reading', async () => {
  // The chat shows only messages 0 and 40. All others are events of the TV programme.
  const all = Array.from({ length: 400 }, (_, n) =>
    n % 40 || n > 40 ? { ...message(n), memberId: 'BRAKKO' } : message(n),
  );
  // The first call gets an empty page and the token "-400". That token gets messages 399 to 390
  // and the token "390", which leads to the next empty page, and so on.
  const sent = openChat(({ variables: { nextToken } }) => {
    // Every second page is empty.
    if (!nextToken?.startsWith('-'))
      return { data: { CHATgetGroupMessages: { items: [], nextToken: `-${nextToken ?? 400}` } } };
    // The minus sign only marks a token that leads to a filled page: "-390" gives an `end` of 390,
    // and so messages 389 to 380, newest first.
    const end = -Number(nextToken);
    const items = all.slice(end - 10, end).reverse();
    const token = end > 10 ? String(end - 10) : '';
    return { data: { CHATgetGroupMessages: { items, nextToken: token } } };
  });
  const oldest = () => Number(chatOf(getState(), groupId).messages[0].id);
  await dispatch(readFirstPage(groupId));
  await dispatch(readOlderPage(groupId));
  // Message 40 is in the 36th filled page, the one with an `end` of 50. With an empty page before
  // each, 72 calls are needed to get there.
  expect(oldest()).toBe(40);
  // `olderLetGo` shortens a chat only if it shows many messages. So far, this chat shows only
  // message 40: everything else that is loaded is an event.
  dispatch(olderLetGo({ groupId }));
  expect(oldest()).toBe(40);
  await dispatch(readOlderPage(groupId));
  expect(oldest()).toBe(0);
  // Message 0 was in the last page, so another attempt to read on must send nothing.
  const calls = sent('GetGroupMessages').length;
  await dispatch(readOlderPage(groupId));
  expect(sent('GetGroupMessages')).toHaveLength(calls);
});

test('messages behind many events also show if the newest page comes again meanwhile', async () => {
  // Only messages 0 and 45 are from a member.
  const all = Array.from({ length: 60 }, (_, n) =>
    n % 45 ? { ...message(n), memberId: 'BRAKKO' } : message(n),
  );
  const { answer, release } = heldBack();
  // The newest page holds 46 to 54, all of them events, with the token "46". The older page, 37 to
  // 45, has the first message that shows, and it is this page that is held back.
  let count = 55;
  openChat(async ({ variables: { nextToken } }) => {
    const end = nextToken ? Number(nextToken) : count;
    if (end === 45 + 1) await answer;
    const items = all.slice(Math.max(0, end - 9), end).reverse();
    return { data: { CHATgetGroupMessages: { items, nextToken: String(end - 9) } } };
  });
  await dispatch(readFirstPage(groupId));
  const reading = dispatch(readOlderPage(groupId));
  // So many events have come that the newest page doesn't reach back to the messages read before.
  count = 60 + all.length;
  // `count` is now 120, so the newest page holds 111 to 119, far from the 46 to 54 read before.
  for (let n = 60; n < count; n += 1) all.push({ ...message(n), memberId: 'BRAKKO' });
  await dispatch(readFirstPage(groupId));
  // The older page arrives only now, after the newest page has come a second time. Message 45
  // still has to show up in the end.
  release();
  await reading;
  expect(chatOf(getState(), groupId).messages.some(({ memberId }) => memberId === 'vera')).toBe(
    true,
  );
});

test('a long chat lets go of what is far above, and scrolling back brings it again, without a gap', async () => {
  // In pages of 70, this takes seven reads. The last page has only messages 0 to 29 and no token.
  const all = Array.from({ length: 450 }, (_, n) => message(n));
  openChat(({ variables: { nextToken } }) => {
    const end = nextToken ? Number(nextToken) : all.length;
    const items = all.slice(Math.max(0, end - 70), end).reverse();
    const token = end > 70 ? String(end - 70) : undefined;
    return { data: { CHATgetGroupMessages: { items, nextToken: token } } };
  });
  const held = () => chatOf(getState(), groupId).messages.map(({ id }) => Number(id));
  const scrollsBack = async () => {
    while (chatOf(getState(), groupId).nextToken !== undefined) {
      await dispatch(readOlderPage(groupId));
      const [oldest] = held();
      // Compares with everything from the oldest held message to the newest, so a gap, a duplicate
      // or a wrong order fails after any page.
      expect(held()).toEqual(all.slice(oldest).map(({ id }) => Number(id)));
    }
  };
  await dispatch(readFirstPage(groupId));
  await scrollsBack();
  expect(held()).toHaveLength(450);
  dispatch(olderLetGo({ groupId }));
  // The newest 100 messages stay. The cut at 350 falls inside the page of 310 to 379, and reading
  // on from there may still neither skip nor repeat a message.
  expect(held()).toEqual(Array.from({ length: 100 }, (_, n) => 350 + n));
  // When the first page is read again, as after a gap in the subscription, no message gets lost.
  await dispatch(readFirstPage(groupId));
  await scrollsBack();
  expect(held()).toHaveLength(450);
});
