/*
 * Checks how chat messages correct a stored list of members that may be out of date. Each test
 * builds a state from group and message events, then asks whether somebody is in the group and
 * which message is the newest sign of a change. Much depends on whether a message is later than
 * the time at which the list was read.
 */
import { stateAfter } from '@/app/testing/stateAfter';
import { onGetGroup, onGetGroups } from '../groupEvents';
import { messageHeard, type ChatMessage } from './chatSlice';
import { isInGroup, latestNews } from './news';

/**
 * `minute` must be a single digit, because it follows a fixed zero: 2 gives 19:02. Without `news`,
 * the message has no type and counts as a text.
 */
const said = (minute: number, memberId: string, news?: string): ChatMessage => ({
  id: `m${minute}`,
  memberId,
  createdAt: `2027-02-06T19:0${minute}:00.000Z`,
  messageType: news && `ANNOUNCEMENT_${news}`,
});

/** The state of Otto's device. In its list of members, Lo is only invited, and Vera is a member. */
function heard(membersAsOf: string | undefined, messages: ChatMessage[], nextToken?: string) {
  const row = (memberId: string, role: 'PENDING' | 'MEMBER') => ({ id: memberId, memberId, role });
  const items = [{ id: 'otto', groupId: 'a', role: 'OWNER' as const }];
  return stateAfter(
    onGetGroups({ groups: { items } }),
    onGetGroup({
      id: 'a',
      membersAsOf,
      members: { items: [row('lo', 'PENDING'), row('vera', 'MEMBER')], nextToken },
    }),
    ...messages.map((message) => messageHeard({ groupId: 'a', message })),
  );
}

/** When Otto's device read the list of members: before all messages, or after them. */
const [BEFORE, AFTER] = [said(1, '').createdAt, said(5, '').createdAt];

// With `AFTER`, the list dates from 19:05, so Lo's text of 19:02 is ignored and her row, still
// `PENDING`, decides.
test.each<[string, string | undefined, ChatMessage[], boolean, string | undefined]>([
  ['has joined since the list was read', BEFORE, [said(2, 'lo', 'JOINED_GROUP')], true, 'm2'],
  [
    'has joined, and nobody knows when it was read',
    undefined,
    [said(2, 'lo', 'JOINED_GROUP')],
    true,
    'm2',
  ],
  ['writes, although nothing told that she joined', BEFORE, [said(2, 'lo')], true, 'm2'],
  ['wrote before she left and was invited again', AFTER, [said(2, 'lo')], false, undefined],
  [
    'joined and left',
    BEFORE,
    [said(2, 'lo', 'JOINED_GROUP'), said(3, 'lo', 'LEFT_GROUP')],
    false,
    'm3',
  ],
  ['is still invited while a member writes', BEFORE, [said(2, 'vera')], false, undefined],
])('Lo %s', (_, membersAsOf, messages, isIn, news) => {
  const state = heard(membersAsOf, messages);
  expect(isInGroup(state, 'a', 'lo')).toBe(isIn);
  expect(latestNews(state, 'a')).toBe(news);
});

// Somebody absent from an incomplete list counts as a member. So the text from `signe` is no news,
// and `tuva` is in the group without having written.
test('whoever writes in a group with more members than are listed is no news', () => {
  const state = heard(BEFORE, [said(2, 'signe')], 'next page');
  expect(latestNews(state, 'a')).toBeUndefined();
  expect(isInGroup(state, 'a', 'tuva')).toBe(true);
});
