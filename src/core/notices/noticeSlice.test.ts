/*
 * Runs the actions of `notices` through `noticeReducer` and checks which banners are left. The
 * first test reads only the data that the action creators fill in. The others fold actions into a
 * state with `stackOf`, and look at doubles, removal and unchanged state.
 */
import { noticeReducer, type NoticeState } from './noticeSlice';
import {
  addNewFriendRequestNotification,
  addNotice,
  addRank,
  addTrophy,
  addWarning,
  dismissNotice,
  removeAllWarnings,
} from './notices';

const stackOf = (...actions: { type: string }[]): NoticeState =>
  actions.reduce(noticeReducer, noticeReducer(undefined, { type: '' }));

test.each([
  ['warning', addWarning({ body: 'a' }), { timed: false, link: false, prio: 1 }],
  ['timed warning', addWarning({ body: 'a', timed: true }), { timed: 10, link: false, prio: 1 }],
  ['notice', addNotice({ body: 'a' }), { timed: 10, link: 'app://vote', prio: 3 }],
  ['friend', addNewFriendRequestNotification({ body: 'a' }), { timed: 6, link: 'app://account' }],
  ['trophy', addTrophy({ tID: 7 }), { timed: 6, link: 'app://account/Trophies', prio: 2 }],
  ['rank', addRank({}), { timed: 10, link: 'app://account/rewards/true', prio: 2, rank: 0 }],
])('a %s knows how long it stays and where it leads', (_name, { data }, expected) => {
  // Fields that a row leaves out aren't compared, so the random `id` doesn't matter.
  expect(data).toMatchObject(expected);
});

test('the same trophy, the same words and a second rank are told once', () => {
  const { stack } = stackOf(
    addNotice({ body: 'Hej' }),
    addTrophy({ tID: 7 }),
    addTrophy({ tID: 7 }),
    addTrophy({ tID: 8 }),
    addWarning({ body: 'Hej' }),
    addRank({ rank: 5 }),
    addRank({ rank: 6 }),
  );
  // The warning is dropped although its type differs, because its `mess` equals the notice's. Rank
  // 6 is dropped because both ranks have the `mess` "rank".
  expect(stack.map(({ type, tID, rank }) => tID ?? rank ?? type)).toEqual(['notice', 7, 8, 5]);
});

test('new announcements replace the old ones, and leave what has failed', () => {
  // `timed: true` becomes 10 seconds, and `removeAllWarnings` removes only warnings whose `timed`
  // is false.
  const failure = addWarning({ body: 'Det gick inte att spara.', timed: true });
  const { stack } = stackOf(addWarning({ body: 'Snart final' }), failure, removeAllWarnings());
  expect(stack.map(({ mess }) => mess)).toEqual(['Det gick inte att spara.']);
});

test('what changes nothing gives the same state back', () => {
  const state = stackOf(addWarning({ body: 'a' }), addNotice({ body: 'b' }));
  const without = noticeReducer(state, removeAllWarnings());
  expect(without.stack.map(({ mess }) => mess)).toEqual(['b']);
  // `toBe` compares identity: a filter that removes nothing must return the same object, not an
  // equal copy.
  expect(noticeReducer(without, removeAllWarnings())).toBe(without);
  expect(noticeReducer(without, dismissNotice(9999))).toBe(without);
});
