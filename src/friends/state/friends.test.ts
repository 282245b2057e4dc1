/*
 * Tests what the friend actions do to the real store, with fake services in place of the network.
 * `answers` says what each call gets, by its method and path, and `sent` collects the requests. A
 * test sets its answers, dispatches, and then checks the store, the outcome or the calls. Before
 * each one, a viewer is signed in whose list holds vera and otto. Where the order of answers
 * matters, `held` keeps one back until the test gives it.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { heldBack, until } from '@/app/testing/waiting';
import { currentUser } from '@/backend/user/currentUser';
import { userLoggedOut } from '@/backend/user/userEvents';
import { resetAll } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { checkForAchievements } from '@/rewards/state/achievements';
import { acceptFriendRequest, deleteFriendRequest } from './friendActions';
import { getFriends, lookForAnswer, refreshFriends } from './getFriends';
import { getPalvoUser, getPalvoUserFriends } from './getPalvoUser';
import { getUserProfile } from './getUserProfile';
import { palvoUserUnfollows } from './palvoUsersSlice';
import { searchFriends } from './searchFriends';
import { personOf } from './selectors';

// A refresh dispatches this check, so the mock has to return something that can be dispatched: a
// thunk that does nothing.
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: jest.fn(() => () => {}),
}));

/**
 * An Error stands for a call that gets no response at all, unlike a bad `status`.
 */
type Answer = { status?: number; body?: unknown; sealed?: unknown } | Error;

const LIST = 'GET /users/me/friends';
const DETAILS = 'POST /get';
const LOOKUP = 'GET /users/profile/search';
const DOWN = { status: 500, body: { type: 'DOWN' } };

const entry = (userId: string, state = 'FRIENDS') => ({ userId, username: userId, state });
const listOf = (...friends: unknown[]) => ({ body: { friends } });

/**
 * A promise is allowed too, which is how `held` delays an answer.
 */
let answers: Record<string, Answer | Promise<Answer>>;
let sent: SentRequest[];

const state = () => globalStore.getState();
/**
 * Read from the store at each use, since an earlier record of the user wouldn't show later
 * changes.
 */
const me = () => currentUser(state())!;
const stored = () => Object.keys(me().friends ?? {});
/**
 * With true, the list is read even if the last reading was less than 300 seconds ago.
 */
const refresh = () => globalStore.dispatch(getFriends(me(), true));
/**
 * Leaves out the query, so one entry in `answers` serves a call whatever it searches for.
 */
const nameOf = ({ method, url }: SentRequest) => `${method} ${new URL(url).pathname}`;

/**
 * Starts something, and waits until its call was sent. Returns a function that answers the call and
 * resolves with the outcome.
 */
async function held<Result>(call: string, begin: () => Promise<Result>) {
  const { answer: coming, release: give } = heldBack<Answer>();
  answers[call] = coming;
  // Counted before `begin`, or a request that goes out at once would be missed and the wait
  // wouldn't end.
  const before = sent.length;
  const outcome = begin();
  // Once the request is out it has its held answer, so a test may then put another one in
  // `answers` for the next call of the same name.
  await until(() => sent.length > before);
  // The outcome is returned from a function because an async function that returned the promise
  // itself would wait for it, and so for an answer that nobody has given yet.
  return (answer: Answer) => (give(answer), outcome);
}

beforeEach(async () => {
  answers = { [LIST]: listOf(entry('vera'), entry('otto')), [DETAILS]: { sealed: [] } };
  // Looks into `answers` at each request, so a test can change them at any time. A call without an
  // entry gets an empty answer.
  sent = startFakeServices((request) => answers[nameOf(request)] ?? {});
  signIn();
  await globalStore.dispatch(getFriends(me(), true, true));
  // Empties the same array that the fake services fill. From here on, `sent[0]` is the first
  // request of the test itself.
  sent.length = 0;
});
afterEach(() => jest.restoreAllMocks());

describe('a refresh', () => {
  test('completes the entries, keeps hidden what is hidden, and tells the trophies', async () => {
    // The service sends flags as numbers and some values as JSON in a string. The store should
    // have them as booleans and parsed values.
    const row = {
      userId: 'vera',
      voteVisible: 0,
      jury: 4,
      rank: '{"rank":6}',
      profileStyle: '[1,2,3]',
    };
    // The row that is no object is passed over, and otto, who has no row, gets the default values.
    answers[DETAILS] = { sealed: [row, 'nonsense'] };
    await refresh();
    expect(me().friends).toMatchObject({
      vera: {
        voteVisible: false,
        predictionVisible: true,
        jury: 4,
        rank: { rank: 6 },
        profileStyle: [1, 2, 3],
      },
      otto: { voteVisible: true, jury: 0, favoriteSong: '', rank: { rank: 1, score: 0 } },
    });
    expect(checkForAchievements).toHaveBeenLastCalledWith({}, 'friends');
  });

  test('goes out once in 300 seconds, counted from before the request', async () => {
    const start = Date.now();
    // Asks twice at the same moment, so the counts also show that the second of two simultaneous
    // calls sends nothing. They add up over the test: one request at 0 seconds, still one at 299,
    // and a second at 300.
    const asksAt = async (seconds: number) => {
      jest.spyOn(Date, 'now').mockReturnValue(start + seconds * 1000);
      await Promise.all([1, 2].map(() => globalStore.dispatch(getFriends(me()))));
      return sent.filter((call) => nameOf(call) === LIST).length;
    };
    expect([await asksAt(0), await asksAt(299), await asksAt(300)]).toEqual([1, 1, 2]);
  });

  test('goes out at each opening while the viewer waits for an answer', async () => {
    const opens = async () => {
      await globalStore.dispatch(refreshFriends());
      await globalStore.dispatch(lookForAnswer('tuva'));
      return sent.filter((call) => nameOf(call) === LIST).length;
    };
    // Nobody has been asked yet, so the second opening falls within the 300 seconds and sends
    // nothing.
    expect([await opens(), await opens()]).toEqual([1, 1]);
    answers[LIST] = listOf(entry('tuva', 'REQUEST_SENT'));
    await refresh();
    // The forced refresh was the second request. While tuva's answer is open, both calls in
    // `opens` send one each, which makes 4 and then 6.
    expect([await opens(), await opens()]).toEqual([4, 6]);
    answers[LIST] = listOf(entry('tuva'));
    // The seventh request brings the friendship. After it there is nothing to wait for, and the
    // 300 seconds count again.
    expect([await opens(), await opens()]).toEqual([7, 7]);
  });

  // An empty list is believed and clears the store, but a list in which no entry can be read
  // counts as a failure and changes nothing. A single bad entry costs only itself. If the details
  // fail, the new list isn't stored either, so tuva doesn't appear.
  test.each<[string, Record<string, Answer>, string[]]>([
    ['the list fails', { [LIST]: DOWN }, ['vera', 'otto']],
    ['the list is no list', { [LIST]: { body: { friends: null } } }, ['vera', 'otto']],
    ['nobody in it can be read', { [LIST]: listOf(null, {}) }, ['vera', 'otto']],
    ['the details fail', { [LIST]: listOf(entry('tuva')), [DETAILS]: DOWN }, ['vera', 'otto']],
    ['one entry is unreadable', { [LIST]: listOf(7, entry('otto')) }, ['otto']],
    ['the list is empty', { [LIST]: listOf() }, []],
  ])('when %s', async (_, given, expected) => {
    Object.assign(answers, given);
    await refresh();
    expect(stored()).toEqual(expected);
    expect(state().life.prompt).toBeNull();
  });

  // Other failures of a refresh stay silent, but this one needs a prompt.
  test('tells of another device', async () => {
    answers[DETAILS] = { status: 400, body: { type: 'UDID_MISMATCH' } };
    await refresh();
    expect(state().life.prompt?.code).toBe('AIU-FRIE-FRIE');
  });

  test('brings one banner for new requests, and none for known ones', async () => {
    // Splitting at a phrase gives one piece more than the phrase occurs, hence the minus 1.
    const dispatched = () =>
      JSON.stringify(state().notice).split('nya vänförfrågningar').length - 1;
    answers[LIST] = listOf(entry('tuva', 'REQUEST_RECEIVED'), entry('ines', 'REQUEST_RECEIVED'));
    await refresh();
    const { notice } = state();
    expect(dispatched()).toBe(1);
    await refresh();
    // The same object, not just an equal one: the second refresh didn't touch the notices.
    expect(state().notice).toBe(notice);
  });

  test('is dropped after a newer one', async () => {
    const answer = await held(LIST, refresh);
    answers[LIST] = listOf(entry('tuva'));
    await refresh();
    // The answer to the first request comes last. If it were stored, tuva would give way to the
    // older list.
    await answer(listOf(entry('vera')));
    expect(stored()).toEqual(['tuva']);
  });

  test('leaves unchanged entries as they are, with their own friends', async () => {
    answers['GET /users/vera/friends'] = listOf(entry('fan3'));
    await globalStore.dispatch(getPalvoUserFriends({ userId: 'vera' }));
    const { vera } = me().friends!;
    await refresh();
    // `toBe` asks for the very same object. Vera's own friends came from another call and aren't
    // in the list, so an entry built anew from the list would lose them.
    expect(me().friends?.vera).toBe(vera);
    expect(Object.keys(vera.friends!)).toEqual(['fan3']);
  });
});

describe('an operation', () => {
  // The list can't be read in either case. An agreed removal still succeeds, since vera is taken
  // out of the store without it. After a refusal nothing can show that the change was made, so the
  // outcome is false and both stay.
  test.each([
    [{}, true, ['otto']],
    [DOWN, false, ['vera', 'otto']],
  ])('that is answered with %j resolves with %s', async (answer, isAgreed, left) => {
    Object.assign(answers, { 'DELETE /users/me/friends/vera': answer, [LIST]: DOWN });
    expect(await globalStore.dispatch(deleteFriendRequest('vera'))).toBe(isAgreed);
    expect(stored()).toEqual(left);
  });

  test('accepts with the body null', async () => {
    await globalStore.dispatch(acceptFriendRequest('tuva'));
    // The acceptance is the first request because the list is read only after the service has
    // answered it.
    expect(sent[0]).toMatchObject({ url: expect.stringContaining('/tuva/accept'), body: 'null' });
  });

  // Two answers that still know vera as a friend arrive after her removal: the viewer's list and
  // her own friends. Neither may bring her back.
  test('is not undone by answers that were on their way', async () => {
    const theirs = await held('GET /users/vera/friends', () =>
      globalStore.dispatch(getPalvoUserFriends({ userId: 'vera' })),
    );
    const own = await held(LIST, refresh);
    answers[LIST] = DOWN;
    await globalStore.dispatch(deleteFriendRequest('vera'));
    await own(listOf(entry('vera'), entry('otto')));
    await theirs(listOf(entry('lo')));
    expect(stored()).toEqual(['otto']);
  });
});

test('each search resolves with its own results, and the latest is stored', async () => {
  const SEARCH = 'GET /users/search/';
  // The search for vera goes out first and is answered last. Its caller still gets vera, while the
  // store keeps the result of the later search.
  const slow = await held(SEARCH, () => globalStore.dispatch(searchFriends('vera')));
  answers[SEARCH] = { body: { results: [{ userId: 'lo' }, { userId: 'otto' }] } };
  await globalStore.dispatch(searchFriends('a&b?'));
  // Unescaped, the & would end the parameter after the a.
  expect(sent[1].url).toMatch(/\?q=a%26b%3F$/);
  expect((await slow({ body: { results: [{ userId: 'vera' }] } }))?.data).toMatchObject([
    { userId: 'vera' },
  ]);
  // The service found two people, but 'lo' isn't among the stored results.
  expect(state().friends).toEqual({ searching: false, searchResults: [{ userId: 'otto' }] });
});

// Each request leaves under the first viewer and is answered after otto has signed in. The name
// signe occurs only in these answers, so finding it anywhere in the state means that one got
// through.
test.each([
  [LIST, refresh, listOf(entry('signe'))],
  [
    'GET /users/search/',
    () => globalStore.dispatch(searchFriends('si')),
    { body: { results: [entry('signe')] } },
  ],
  [
    'GET /profile/signe',
    () => globalStore.dispatch(getUserProfile('signe')),
    { sealed: { userId: 'signe' } },
  ],
])('the answer to %s never reaches the next viewer', async (call, begin, late) => {
  const answer = await held<unknown>(call, begin);
  globalStore.dispatch(userLoggedOut());
  globalStore.dispatch(resetAll());
  signIn('otto');
  await answer(late);
  expect(JSON.stringify(state())).not.toContain('signe');
});

describe('a lookup', () => {
  const tuva = { userId: 'tuva', profile: { imageUrl: 'tuva.jpg' } };

  test('stores whom it finds, marks the others, and drops a second one meanwhile', async () => {
    answers[DETAILS] = { sealed: [{ userId: 'tuva', predictionVisible: 0 }] };
    const answer = await held(LOOKUP, () => globalStore.dispatch(getPalvoUser(['tuva', 'nobody'])));
    // While one lookup is under way, another gives an action of the type 'ignore' and sends
    // nothing.
    expect(await globalStore.dispatch(getPalvoUser('ines'))).toMatchObject({ type: 'ignore' });
    await answer({ body: { users: [tuva] } });
    // The store keeps the number 0 as it came; `personOf` is what turns it into false below.
    expect(state().palvoUsers).toEqual({
      tuva: expect.objectContaining({ ...tuva, predictionVisible: 0 }),
      nobody: { userId: 'nobody', missing: true, deleted: true },
    });
    expect(personOf(state(), 'tuva')).toMatchObject({
      profileImage: 'tuva.jpg',
      predictionVisible: false,
    });
  });

  // A failed call says nothing about whether the person exists, so nobody may be marked as
  // missing. That holds for the details as well, even when the lookup before them found tuva. The
  // state must also return to idle.
  test.each<Record<string, Answer>>([
    { [LOOKUP]: new TypeError('Failed to fetch') },
    { [LOOKUP]: { body: { users: [tuva] } }, [DETAILS]: DOWN },
  ])('marks nobody after %j', async (given) => {
    Object.assign(answers, given);
    await globalStore.dispatch(getPalvoUser('tuva'));
    expect(state().palvoUsers).toEqual({});
    expect(state().life.palvoApiState).toBe('idle');
  });

  // An answer without users, whether absent, null or an empty list, does count, and marks the
  // person as missing.
  test.each([{}, { users: null }, { users: [] }])('that finds %j finds nobody', async (body) => {
    answers[LOOKUP] = { body };
    await globalStore.dispatch(getPalvoUser('tuva'));
    expect(state().palvoUsers.tuva).toMatchObject({ missing: true });
  });

  // Without details, the person is stored all the same, and the predictions count as visible.
  test('shows a person of whom the contest knows nothing', async () => {
    Object.assign(answers, { [LOOKUP]: { body: { users: [tuva] } }, [DETAILS]: { sealed: null } });
    await globalStore.dispatch(getPalvoUser('tuva'));
    expect(state().palvoUsers.tuva).toMatchObject({ userId: 'tuva', predictionVisible: 1 });
  });

  // The entry has no `userId`, so `personOf` gives null for it. `useLookup` therefore still treats
  // tuva as unknown and asks for her.
  test('is still owed for somebody of whom only the unfollowed are known', () => {
    globalStore.dispatch(palvoUserUnfollows({ userId: 'tuva', ids: '[31]' }));
    expect(state().palvoUsers.tuva).toEqual({ feedUnfollowing: [31] });
    expect(personOf(state(), 'tuva')).toBeNull();
  });
});
