/*
 * Checks two things: how the members of an answer become fields of a user's record, and how
 * `userReducer` changes the stored records. The first tests call `userData` and `tmpUserData`
 * directly. The others send actions through the reducer, several of them from one shared `state`,
 * and look at the record that comes out. That works only as long as the reducer builds new
 * objects: a change made in place would leak into later cases.
 */
import { afterRestore } from '@/core/store/actions';
import { unchecked } from '@/core/values/unchecked';
import { tmpUserData } from '@/signin/state/slice';
import { friendsReceived, userLoggedIn } from './userEvents';
import { userData } from './userRecord';
import { userReducer, type UserState } from './userSlice';

/**
 * Birth years are counted back from the current year, so that the ages at the limit stay the same
 * whenever the tests run.
 */
const YEAR = new Date().getFullYear();

test.each<[string, object, object]>([
  [
    'a rank is the last one too',
    { rank: '{"rank":3,"score":120}' },
    { rank: { rank: 3, score: 120 }, lastRank: { rank: 3, score: 120 } },
  ],
  ['a list needs no parsing', { profileStyle: [2, 2, 5] }, { profileStyle: [2, 2, 5] }],
  ['what is no JSON stays', { profileStyle: 'abc' }, { profileStyle: 'abc' }],
  [
    'only the member that is there counts',
    { profile: { color: '#fff' } },
    { profileColor: '#fff' },
  ],
  [
    'a profile that is null empties both',
    { profile: null },
    { profileColor: null, profileImage: null },
  ],
  [
    'yes and no',
    { voteVisible: '1', tiltAvail: 'true', shareVidora: 'yes', seenQuizIntro: null },
    { voteVisible: true, tiltAvail: true, shareVidora: false, seenQuizIntro: false },
  ],
  ['unknown members are left out', { pt: 5 }, {}],
])('%s', (_rule, source, fields) => {
  // The field `a` stands for what the record held before, and must survive. `toEqual` also fails
  // on a surplus field, unless its value is undefined.
  expect(userData({ a: 1 }, source)).toEqual({ a: 1, ...fields });
});

test('the sign-in record keeps a profile whole, and knows no feed filter', () => {
  const profile = { color: '#fff', imageUrl: 'a.png' };
  // The 0 must replace the earlier 1 although it is falsy. `FeedFilter` and `shareVidora` must
  // leave no field behind.
  const source = { profile, needTerms: 0, FeedFilter: ['a'], shareVidora: 1 };
  const fields = { profile, profileColor: '#fff', profileImage: 'a.png', needTerms: 0 };
  expect(tmpUserData({ needTerms: 1 }, source)).toEqual(fields);
});

/**
 * The values are chosen for the cases below. The like count is text, for example, so adding one
 * must give 42 and not "411".
 */
const state: UserState = {
  currentUserId: 'lo',
  lastUserId: null,
  users: {
    lo: {
      userId: 'lo',
      username: 'Lo',
      accessToken: 'a1',
      refreshToken: 'r1',
      profileImage: 'a.png?c=5',
      rank: { rank: 3, score: 9 },
      jury: 5,
      liked_counter: unchecked('41'),
      friends: { vera: { userId: 'vera' } },
    },
  },
};
/**
 * Both tokens differ from the stored ones, which shows whether a case took them. A profile update
 * must not; `setNewTokens` may, but only if the old refresh token is the stored `r1`.
 */
const pair = { accessToken: 'a2', refreshToken: 'r2' };
const filter = (codes: string[]) => ({ user: { userId: 'lo' }, filter: codes });

// A row has the action's type, its data and the fields to expect. The type is the string that is
// sent, which may differ from the creator's name: `updateRank` is handled as `rankUpdated`. There,
// a score of 0 turns rank 5 into rank 1, while the old rank moves to `lastRank`.
test.each<[string, unknown, object]>([
  ['profileUpdated', { ...pair, username: 'Nova' }, { username: 'Nova', accessToken: 'a1' }],
  ['profileUpdated', { jury: 4 }, { jury: 5 }],
  ['setNewTokens', { userId: 'lo', oldRefreshToken: 'r1', ...pair }, pair],
  ['setNewTokens', { userId: 'lo', oldRefreshToken: 'r0', ...pair }, { refreshToken: 'r1' }],
  ['unfollows', { ids: '["12","7"]' }, { feedUnfollowing: [12, 7] }],
  ['unfollows', { ids: 'x' }, { feedUnfollowing: [] }],
  ['unfollows', { userId: 'vera', ids: '[7]' }, { friends: { vera: { feedUnfollowing: [7] } } }],
  ['friendsReceived', { list: [] }, { friends: { vera: { userId: 'vera' } } }],
  ['friendsReceived', { list: [{ userId: 'otto' }] }, { friends: { otto: { userId: 'otto' } } }],
  [
    'friendsReceived',
    {
      user: { userId: 'vera' },
      list: [
        { userId: 'otto', state: 'FRIENDS' },
        { userId: 'signe', state: 'REQUESTED' },
      ],
    },
    { friends: { vera: { friends: { otto: { userId: 'otto', state: 'FRIENDS' } } } } },
  ],
  ['updateFeedFilter', filter(['a', 'b']), { feedFilter: ['a', 'b'] }],
  ['updateFeedFilter', filter(['a', 'b', 'c', 'd']), { feedFilter: ['a', 'b', 'c', 'd'] }],
  [
    'updateRank',
    { userId: 'lo', rank: 5, score: 0 },
    { rank: { rank: 1, score: 0 }, lastRank: { rank: 3, score: 9 } },
  ],
  ['addLikeCount', { userId: 'lo' }, { liked_counter: 42 }],
])('%s %j', (type, data, fields) => {
  // Only the fields that a row names are compared, but arrays must match in full. So `[]` for
  // unreadable `ids` demands an empty list.
  expect(userReducer(state, { type, data }).users.lo).toMatchObject(fields);
});

test('a changed profile gives its picture one suffix, which is new each time', () => {
  const addresses = new Set<unknown>();
  // Each change starts from the result of the one before. If the suffix were added without cutting
  // off the old one, the second round would already fail the pattern.
  let next = state;
  for (let change = 0; change < 200; change++) {
    next = userReducer(next, { type: 'profileUpdated', data: {} });
    expect(next.users.lo.profileImage).toMatch(/^a\.png\?c=[\d.]+$/);
    addresses.add(next.users.lo.profileImage);
  }
  // Whole numbers below 788 would almost surely repeat within 200 draws.
  expect(addresses.size).toBe(200);
});

test('whoever signs in again finds what the device knew, and a child’s state is asked for', () => {
  const logIn = (data: object, before = state) =>
    userReducer(before, { type: 'userLoggedIn', data });
  // This record has no `guardianStatus`, which is the condition for asking. Its `hofIntro` must
  // win over the default `false`, while `voteVisible` is missing and has to come from the
  // defaults.
  const old = { ...state, users: { lo: { userId: 'lo', hofIntro: true, feedFilter: ['a'] } } };
  expect(logIn({ userId: 'lo', birthDate: YEAR - 13 }, old).users.lo).toMatchObject({
    hofIntro: true,
    feedFilter: ['a'],
    voteVisible: true,
    guardianStatus: { state: 'not-found' },
  });
  expect(
    logIn({ userId: 'lo', birthDate: YEAR - 14 }, old).users.lo.guardianStatus,
  ).toBeUndefined();
  expect(logIn({ userId: 'tuva' }).users.tuva).toMatchObject({ friends: {}, liked_counter: 0 });
  // Without a `userId` the same object comes back, hence `toBe`.
  expect(logIn({})).toBe(state);
});

test('whoever is put aside twice is gone', () => {
  const act = (before: UserState, type: string) => userReducer(before, { type });
  const aside = act(state, 'putUserInNether');
  expect(act(aside, 'reviveUser')).toEqual(state);
  // The second time, `currentUserId` is already null and overwrites `lastUserId`, so nobody is
  // left to revive.
  const gone = act(aside, 'putUserInNether');
  expect(gone).toMatchObject({ currentUserId: null, lastUserId: null });
  expect(act(gone, 'reviveUser')).toBe(gone);
});

test('only the friend who was looked at last has a list of friends, and none after a restart', () => {
  const own = friendsReceived([{ userId: 'vera' }, { userId: 'otto' }]);
  const looksAt = (userId: string) =>
    friendsReceived([{ userId: 'tuva', state: 'FRIENDS' }], { userId });
  // The login comes first, because friends are stored in the current user's record. Looking at
  // otto removes vera's list. The last `own` brings entries without lists, so otto's can only come
  // from the record known before.
  const state = [userLoggedIn({ userId: 'lo' }), own, looksAt('vera'), looksAt('otto'), own].reduce(
    userReducer,
    userReducer(undefined, { type: 'start' }),
  );
  const lists = ({ users }: UserState) =>
    Object.values(users.lo.friends ?? {}).map(({ friends }) => Object.keys(friends ?? {}));
  expect(lists(state)).toEqual([[], ['tuva']]);
  // A restored state loses otto's list too, but keeps both friends.
  expect(lists(userReducer(state, afterRestore('lo')))).toEqual([[], []]);
});
