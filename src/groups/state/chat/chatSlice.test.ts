/*
 * Runs lists of actions through `chatReducer` and checks which messages and which paging token are
 * left. The cases cover what can cross on the way: events before a page, repeated messages,
 * overlapping pages, holes and a change of viewer. Messages are built from plain numbers, so a
 * list such as 3, 4, 5 shows both content and order.
 */
import { userLoggedIn } from '@/backend/user/userEvents';
import { afterRestore, resetAll, type Action } from '@/core/store/actions';
import {
  chatOf,
  chatReducer,
  firstPageArrived,
  firstPageAsked,
  messageHeard,
  messageSent,
  olderPageEnded,
  reactionsChanged,
} from './chatSlice';

const groupId = 'soffan';
/**
 * The number gives both the id and the time in seconds, so a higher number is a later message.
 */
const message = (n: number) => ({
  id: String(n),
  memberId: 'vera',
  createdAt: new Date(n * 1000).toISOString(),
});
/**
 * A page of messages, the newest first. It has a token for the next page, unless it ends with
 * message 1, the oldest.
 */
const page = (...numbers: number[]) => ({
  items: numbers.map(message).reverse(),
  nextToken: numbers[0] > 1 ? `before ${numbers[0]}` : undefined,
});

const asked = firstPageAsked({ groupId });
/**
 * `gaps` tells which request the page answers. In the table below it equals the number of `asked`
 * actions so far: 1 in `opened`, 2 after one more.
 */
const first = (gaps: number, ...numbers: number[]) =>
  firstPageArrived({ groupId, gaps, before: [], page: page(...numbers) });
/**
 * The token is the one that a page starting with message `before` carries. `older(3, 1, 2)`
 * therefore continues `opened`, but no longer fits once a page from 8 has replaced it.
 */
const older = (before: number, ...numbers: number[]) =>
  olderPageEnded({ groupId, token: `before ${before}`, page: page(...numbers) });
const heard = (n: number) => messageHeard({ groupId, message: message(n) });
const sent = (n: number) => messageSent({ groupId, message: message(n) });
const opened = [asked, first(1, 3, 4)];

/**
 * Starts from a reset state and returns the group's chat after the last action.
 */
const after = (actions: Action[]) =>
  chatOf({ chat: actions.reduce(chatReducer, chatReducer(undefined, resetAll())) }, groupId);

// Each case has a name, the actions, the expected messages with the oldest first, and the expected
// token. Without a token, the case expects that there is nothing older to load, as when a page
// reaches message 1.
test.each<[string, Action[], number[], string?]>([
  [
    'an event before the first page stays',
    [asked, heard(5), first(1, 3, 4)],
    [3, 4, 5],
    'before 3',
  ],
  [
    'what comes twice is there once',
    [...opened, sent(5), heard(5), heard(5)],
    [3, 4, 5],
    'before 3',
  ],
  ['the order is that of the times', [...opened, sent(6), heard(5)], [3, 4, 5, 6], 'before 3'],
  ['an older page joins', [...opened, older(3, 1, 2)], [1, 2, 3, 4]],
  ['a first page that overlaps joins', [...opened, asked, first(2, 4, 5)], [3, 4, 5], 'before 3'],
  [
    'so does one that overlaps only what was heard',
    [...opened, heard(5), heard(6), asked, first(2, 6, 7)],
    [3, 4, 5, 6, 7],
    'before 3',
  ],
  ['one after a hole replaces the older', [...opened, asked, first(2, 8, 9)], [8, 9], 'before 8'],
  [
    'an own message bridges no hole',
    [...opened, sent(8), asked, first(2, 8, 9)],
    [8, 9],
    'before 8',
  ],
  [
    'nor does one heard after a gap that was never read up on',
    [...opened, asked, heard(8), asked, first(3, 8, 9)],
    [8, 9],
    'before 8',
  ],
  [
    'a page of the former paging is dropped',
    [...opened, asked, first(2, 8, 9), older(3, 1, 2)],
    [8, 9],
    'before 8',
  ],
  ['a sign-out leaves nothing', [...opened, resetAll()], []],
  ['nor does another viewer', [...opened, userLoggedIn({ userId: 'signe' })], []],
  [
    'a late login of the start leaves all',
    [afterRestore('lo'), ...opened, userLoggedIn({ userId: 'lo' })],
    [3, 4],
    'before 3',
  ],
  [
    'but not if it is another viewer’s',
    [afterRestore('lo'), ...opened, userLoggedIn({ userId: 'signe' })],
    [],
  ],
])('%s', (_, actions, numbers, nextToken = undefined) => {
  const chat = after(actions);
  expect(chat.messages.map(({ id }) => Number(id))).toEqual(numbers);
  expect(chat.nextToken).toBe(nextToken);
});

test('a reaction outlives a repeated event, and a new first page brings the others’', () => {
  const reacted = [...opened, reactionsChanged({ groupId, id: '4', reactions: 'mine' }), heard(4)];
  expect(after(reacted).messages[1].reactions).toBe('mine');
  const page = { items: [{ ...message(4), reactions: 'all' }] };
  // Collects the state after each step: `states[0]` is the reset one and `states[2]` the one after
  // both actions of `opened`.
  const states = [...reacted.keys()].reduce(
    (run, at) => [...run, chatReducer(run.at(-1), reacted[at])],
    [chatReducer(undefined, resetAll())],
  );
  // Plays a page that was requested after `asked` actions but arrives after all of them. `before`
  // holds the messages as they were at the request, which lets the reducer tell whether a reaction
  // has changed since.
  const rereadSince = (asked: number) => {
    const before = chatOf({ chat: states[asked] }, groupId).messages;
    const reread = firstPageArrived({ groupId, gaps: 1, page, before });
    return chatOf({ chat: chatReducer(states.at(-1), reread) }, groupId).messages[1].reactions;
  };
  // Requested after all four actions, so `before` already has the viewer's reaction. Nothing has
  // changed since, and the page's newer reactions win.
  expect(rereadSince(reacted.length)).toBe('all');
  // This page was requested before the viewer reacted, so it mustn't replace their reaction.
  expect(rereadSince(opened.length)).toBe('mine');
});
