/*
 * Runs the sending of hearts against fake services and a fake clock, with the global store. A
 * request puts its resolver into `answers` and stays open until a test settles it, so each test
 * decides what happens while a call is out. `give` registers hearts, fills the pipe and starts
 * sending; `answer` settles the oldest call; `carried` shows what the calls had in them. Some
 * state lives in modules and outlasts a test, such as the calls that are out and the pauses after
 * failures. That is why calls are settled after each test, and why some groups end the pauses
 * first.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { userLoggedOut } from '@/backend/user/userEvents';
import { getStateSuccess } from '@/core/contest/appActions';
import { MOST_HEARTS } from '@/core/contest/rules';
import { serverTime } from '@/core/contest/serverTime';
import { hidePrompt, startStopLife } from '@/core/life/lifeActions';
import { setHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { CLEAN_UP } from '@/core/store/actions';
import { membersOf } from '@/core/values/failures';
import { unchecked } from '@/core/values/unchecked';
import { getResultsSuccess } from '@/lineup/state/resultsSlice';
import { heatState } from '@/predictions/state/testHeat';
import { moveSwitch } from '@/settings/state/switches';
import { login } from '@/signin/state/session/login';
import { sendOwedLogin } from '@/signin/state/session/startLogin';
import { giveHeart } from '../../heart/giveHeart';
import { getFriendsVote } from '../getFriendsVote';
import { fillVotePipe, registerVote, type VoteRecord } from '../voteActions';
import { sendHeroVote } from './sendHeroVote';
import { sendVotes } from './sendVotes';
import { voteTries } from './voteTries';

const mockLogout = jest.fn(() => ({ type: 'IGNORE' }));
// Jest moves this call above the imports. So the factory reads `mockLogout` only when `logout` is
// called, by which time the constant exists.
jest.mock('@/signin/state/session/logout', () => ({ logout: () => mockLogout() }));
const mockPosts: unknown[][] = [];
jest.mock('@/feed/state/sendGraphQLPost', () => ({
  sendGraphQLPost: async ({ userId }: { userId: string }, ...post: unknown[]) =>
    mockPosts.push([userId, ...post]),
}));

const { dispatch, getState } = globalStore;
type Answer = ReturnType<Parameters<typeof startFakeServices>[0]>;

/**
 * The resolvers of the open calls, oldest first.
 */
let answers: ((answer: Awaited<Answer>) => void)[];
let sent: SentRequest[];
/** What the account service knows of the viewer. */
let account: Awaited<Answer>;
const navigate = jest.fn();

/**
 * The calls are expected to name `0701`: neither the Google account, though it is verified, nor
 * the phone that isn't.
 */
const accounts = [
  { type: 'google', value: 'lo@example', verified: true },
  { type: 'phone', value: '0701', verified: true },
  { type: 'phone', value: '0702', verified: false },
];
const ok = { sealed: { status: 'success' } };
const failed = (type?: string) => ({ status: 400, body: { type } });

const standAt = (pathname: string) => setHistory(unchecked({ navigate, location: { pathname } }));
/**
 * Moves the clock by nothing, but lets waiting promises run, so that the effects of an answer are
 * there before a test looks.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);
const pipe = (userId = 'lo') => getState().votes.votePipe[userId];
const prompt = () => getState().life.prompt;
const carried = () =>
  sent.map(({ body }) =>
    (membersOf(body).votes as VoteRecord[]).map((one) => [one.entry, one.vote]),
  );

/** Gives each song a heart, and sends the hearts as the main loop does. */
function give(...entries: number[]) {
  // A song that is named twice gets two hearts, which leave as one total: `give(301, 301)` sends
  // [301, 2].
  for (const entry of entries) dispatch(registerVote(entry, 'lo', 3, 1, 'v'));
  dispatch(fillVotePipe('lo'));
  void dispatch(sendVotes());
}

async function answer(given: Awaited<Answer>) {
  // A call must be out already, or this throws. Several tests rely on that to prove that a call
  // has left by itself.
  answers.shift()!(given);
  await settle();
}

beforeEach(() => {
  jest.useFakeTimers();
  mockPosts.length = 0;
  answers = [];
  const { lineup } = heatState();
  account = { body: { accounts: [] } };
  // The accounts are answered at once, so they never take a place in `answers`. All other requests
  // wait for the test.
  sent = startFakeServices(
    ({ url }) =>
      url.endsWith('/users/me') ? account : new Promise((resolve) => answers.push(resolve)),
    { lineup },
  );
  signIn('lo', { accounts, voteVisible: true });
  dispatch(getStateSuccess({ c: { c: 3, s: 5 } }));
  standAt('/vote');
});
afterEach(async () => {
  // A call without an answer would stay in the module's list of calls and hold back the votes of
  // the next test. An answer can also set off another call, so this goes on until none is left.
  while (answers.length) await answer(new TypeError('over'));
  jest.useRealTimers();
});

test('one call at a time: what joins meanwhile leaves right after it, each total once', async () => {
  give(301);
  // Raises 301 to 2 and adds 302 while the first call is out. Nothing is urgent, so `maySend`
  // holds both back. The next call then has 2 for 301, its total, and not the one new heart.
  give(301, 302);
  await settle();
  expect(carried()).toEqual([[[301, 1]]]);
  expect(sent[0].body).toMatchObject({ verified: '0701', udid: getState().app.deviceID });
  await answer(ok);
  expect(carried()).toEqual([
    [[301, 1]],
    [
      [301, 2],
      [302, 1],
    ],
  ]);
  await answer(ok);
  expect(pipe()).toEqual([]);
  expect(sent).toHaveLength(2);
});

test('a failure keeps everything for the next poll, and the last heart is told once', async () => {
  give(...Array<number>(MOST_HEARTS).fill(301), 302);
  await answer({ status: 500, body: {} });
  expect(pipe()).toHaveLength(2);
  expect(sent).toHaveLength(1);
  // The failed call has told nobody. Only the accepted one does, so trying again with the same
  // totals still makes a single post.
  void dispatch(sendVotes());
  await answer(ok);
  expect(carried()[1]).toEqual(carried()[0]);
  expect(mockPosts).toEqual([['lo', 'VOTE', '301', 3]]);
  expect(prompt()).toBeNull();
});

test('nobody is told of the fifth heart of somebody who hides their votes', async () => {
  signIn('lo', { voteVisible: false });
  give(301, 301, 301, 301, 301);
  await answer(ok);
  expect(carried()).toEqual([[[301, 5]]]);
  expect(mockPosts).toEqual([]);
});

test('nor of one that was on its way when its viewer hid them', async () => {
  give(301, 301, 301, 301, 301);
  await settle();
  // The call has left with all five hearts, so the setting must be read when the answer comes and
  // not when the call leaves.
  dispatch(moveSwitch('voteVisible', false));
  await answer(ok);
  expect([pipe(), mockPosts]).toEqual([[], []]);
});

test('hearts that the service refuses are no longer shown as given', async () => {
  const shown = () => getState().votes.users.lo?.map(({ entry, vote }) => [entry, vote]);
  give(301, 301);
  await answer(ok);
  give(301, 302);
  expect(shown()).toEqual([
    [301, 3],
    [302, 1],
  ]);
  await answer(failed('VOTING_CLOSED'));
  // Falls back to what the service has accepted: 301 goes from 3 to the 2 of the first call, and
  // 302, which was never accepted, disappears.
  expect(shown()).toEqual([[301, 2]]);
});

test('a yes that got lost still counts: after a late refusal, a login tells what the service has', async () => {
  const shown = () => getState().votes.users.lo?.map(({ vote }) => vote);
  give(301, 301);
  await answer(new TypeError('Failed to fetch'));
  dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 0 } }));
  void dispatch(sendVotes());
  await answer(failed('VOTING_CLOSED'));
  // After a network failure nobody knows whether the service counted the two hearts. So the
  // refusal empties the pipe, but the hearts stay until a login tells the true number, here 1.
  expect([pipe(), shown()]).toEqual([[], [2]]);
  void dispatch(sendOwedLogin());
  await answer({ sealed: { data: { votes: [{ e: 301, v: 1 }] } } });
  expect(shown()).toEqual([1]);
});

test('a call without an answer is given up after half a minute', async () => {
  give(301);
  await jest.advanceTimersByTimeAsync(29_000);
  // Long after `SILENCE`, but that helps only urgent votes. These wait until the call is given up.
  void dispatch(sendVotes());
  expect(sent).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(1000);
  give(301);
  // The unanswered vote is still in the pipe beside the new one, so 301 goes twice, as 1 and as 2.
  // Both are totals, so no heart counts twice.
  expect(carried()).toEqual([
    [[301, 1]],
    [
      [301, 1],
      [301, 2],
    ],
  ]);
  expect(prompt()).toBeNull();
});

describe('shortly before hearts close', () => {
  const closesIn = (seconds: number) =>
    dispatch(
      getStateSuccess({ c: { c: 3, s: 5, v: 1 }, n: { v: 0, ts: serverTime() + seconds * 1000 } }),
    );
  const hearts = () => [pipe(), getState().votes.users.lo?.map(({ vote }) => vote)];

  // With 20 seconds left all votes are urgent, so a second call may join the first.
  beforeEach(() => void closesIn(20));

  it('a second call may be out, but no third, and nothing is told twice', async () => {
    give(301, 301, 301, 301, 301);
    give(302);
    // 302 could leave at once because the first call didn't have it. 303 is just as new, but two
    // calls are out, which is the most.
    give(303);
    await settle();
    expect(carried()).toEqual([
      [[301, 5]],
      [
        [301, 5],
        [302, 1],
      ],
    ]);
    // This yes makes room, and the third call leaves before the second has its answer. That is why
    // it has 302 again beside 303. The second yes for 301 must not lead to a second post.
    await answer(ok);
    await answer(ok);
    expect(carried()[2]).toEqual([
      [302, 1],
      [303, 1],
    ]);
    await answer(ok);
    expect([sent.length, ...hearts()]).toEqual([3, [], [5, 1, 1]]);
    expect(mockPosts).toHaveLength(1);
  });

  it('a ring that was full before the next round counts in its own', () => {
    dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 1, r: '1:' } }));
    // The first dispatch fixes the round and returns the heart for later. When it is dispatched
    // the state is in round 2, but the heart still counts in round 1.
    const heart = dispatch(giveHeart(301));
    dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 1, r: '2:' } }));
    dispatch(heart);
    expect(getState().votes.voteQueue.lo).toEqual([{ entry: 301, vote: 1, type: 'v', round: 1 }]);
  });

  it('a silent call gets company after eight seconds', async () => {
    give(301);
    await jest.advanceTimersByTimeAsync(7900);
    void dispatch(sendVotes());
    expect(sent).toHaveLength(1);
    // Completes the 8000 milliseconds of `SILENCE`. Nothing is dispatched here: the second call
    // leaves by itself, with the same total.
    await jest.advanceTimersByTimeAsync(100);
    expect(carried()).toEqual([[[301, 1]], [[301, 1]]]);
    await jest.advanceTimersByTimeAsync(15_000);
    expect(sent).toHaveLength(2);
  });

  // The numbers are places in `calls`: first the call that is answered last, then the one that is
  // refused first.
  it.each([
    ['the first is taken', 0, 1, ok, [1]],
    ['the second is taken', 1, 0, ok, [1]],
    ['both are refused', 1, 0, failed('VOTING_CLOSED'), []],
  ])(
    'what one of two calls refuses waits for the other: %s',
    async (_, taken, late, last, shown) => {
      give(301);
      await jest.advanceTimersByTimeAsync(8000);
      // Takes both resolvers out of the list, because `answer` could settle them only in the order
      // of the calls.
      const calls = answers.splice(0);
      dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 0 } }));
      calls[late](failed('VOTING_CLOSED'));
      await settle();
      // The other call may still bring a yes, so the first refusal removes neither the vote nor
      // the heart.
      expect(hearts()).toMatchObject([[{ entry: 301 }], [1]]);
      calls[taken](last);
      await settle();
      expect(hearts()).toEqual([[], shown]);
      await jest.advanceTimersByTimeAsync(60_000);
      expect(prompt()).toBeNull();
    },
  );

  it('a refusal that comes after the yes changes nothing', async () => {
    give(301);
    await jest.advanceTimersByTimeAsync(8000);
    await answer(ok);
    // Alone, this refusal would take the heart back and show a prompt. But the vote has already
    // been accepted and has left the pipe.
    await answer(failed('NOT_VERIFIED'));
    expect([...hearts(), prompt()]).toEqual([[], [1], null]);
  });
});

test('a last heart before the phone goes into a pocket waits for no other call', async () => {
  give(301);
  give(302);
  await settle();
  expect(sent).toHaveLength(1);
  // In the background votes are urgent, and 302 is new to the open call, so a second call may
  // leave without waiting.
  dispatch(startStopLife(false));
  void dispatch(sendVotes());
  await settle();
  expect(carried()[1]).toEqual([
    [301, 1],
    [302, 1],
  ]);
});

test('a heart that was refused for an unknown reason leaves again once the service takes others', async () => {
  give(301);
  await answer(failed('WHO_KNOWS'));
  give(302);
  await answer(ok);
  // 302 goes first because no refusal is noted for it. Its success marks 301 as passed over, so
  // the next refusal of 301 counts as its own fault.
  expect(carried().slice(1)).toEqual([[[302, 1]], [[301, 1]]]);
  await answer(failed('WHO_KNOWS'));
  // The service accepts other songs, but has refused this one again. So its vote waits longer, but
  // is tried once more when the app goes to the background.
  give(303);
  await answer(ok);
  // Less than the 30 seconds of `LONG_REST`, so 301 isn't among the four calls yet.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(sent).toHaveLength(4);
  dispatch(startStopLife(false));
  void dispatch(sendVotes());
  await answer(ok);
  expect(pipe()).toEqual([]);
});

test('on the way into a pocket, a song that the service can’t take holds up no other', async () => {
  give(301, 302, 303);
  dispatch(startStopLife(false));
  // In the background there is no pause after a refusal, so this loop would never end if 301 were
  // sent again and again. One call of its own is all it gets, and the limit on calls below checks
  // that.
  while (answers.length) {
    const isRefused = carried()
      .at(-1)!
      .some(([entry]) => entry === 301);
    await answer(isRefused ? failed('WHO_KNOWS') : ok);
  }
  expect(pipe()).toMatchObject([{ entry: 301 }]);
  expect(sent.length).toBeLessThanOrEqual(5);
});

test('one late heart takes no other with it: the rest leaves again alone, once', async () => {
  const shown = () => getState().votes.users.lo?.map(({ entry }) => entry);
  dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 1, r: '1:', vc: [303] } }));
  give(204, 301, 303, 302);
  await answer(failed('VOTING_CLOSED'));
  // `votesOfThePast` picks out 204 and 303, so the refusal ends only these.
  expect(carried()[1]).toEqual([
    [301, 1],
    [302, 1],
  ]);
  expect(shown()).toEqual([301, 302]);
  dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 0, r: '1:', vc: [303] } }));
  // Now the voting is over for the other two as well. They are dropped without a third call.
  await answer(failed('VOTING_CLOSED'));
  expect([sent.length, pipe(), shown()]).toEqual([2, [], []]);
});

test('nor does one for a song that is through', async () => {
  dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 1, r: '2:' } }));
  const results = [{ eid: 301, cid: 3, dn: 0, fp: 1, nr: 1 }];
  dispatch(getResultsSuccess({ seasonId: 5, version: 1, results }));
  // Registered directly, because `give` uses round 1. In round 2 such votes would be over for
  // their round alone, and the result for 301 would prove nothing.
  for (const song of [301, 302]) dispatch(registerVote(song, 'lo', 3, 2, 'v'));
  dispatch(fillVotePipe('lo'));
  void dispatch(sendVotes());
  await answer(failed('VOTING_CLOSED'));
  expect(carried()[1]).toEqual([[302, 1]]);
});

test('hearts wait for a service that opens the vote later than the phone, but not for ever', async () => {
  const refuses = () => answer(failed('VOTING_CLOSED'));
  dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 1, r: '1:' } }));
  give(301);
  await refuses();
  // The app still takes the voting for open, so it keeps the vote, but doesn't try again at once.
  expect([pipe()?.length, sent.length]).toEqual([1, 1]);
  await jest.advanceTimersByTimeAsync(10_000);
  give(302);
  await refuses();
  expect([pipe()?.length, sent.length]).toEqual([2, 2]);
  await jest.advanceTimersByTimeAsync(10_000);
  void dispatch(sendVotes());
  // By now 301 has been refused three times in 20 seconds, and is given up. 302 has been refused
  // twice in 10 seconds, so it gets one more call, without 301.
  await refuses();
  await answer(ok);
  expect(carried().at(-1)).toEqual([[302, 1]]);
  expect([pipe(), getState().votes.users.lo]).toMatchObject([[], [{ entry: 302 }]]);
});

describe('hearts that name an account that isn’t confirmed any more', () => {
  const isRefused = () => answer(failed('NOT_VERIFIED'));
  // Reading the accounts is a request too, so the calls with votes must be picked out before they
  // are counted.
  const votes = () => sent.filter(({ url }) => url.endsWith('/set'));

  it.each([
    ['count if another one is', ok, null],
    ['end with a second refusal', failed('NOT_VERIFIED'), { code: 'NVA' }],
  ])('%s', async (_, second, shown) => {
    // The store still has `0701` as verified, but the service now knows only `0702`. The second
    // try must name what was just read.
    account = { body: { accounts: [{ type: 'phone', value: '0702', verified: true }] } };
    give(301);
    await isRefused();
    expect([pipe()?.length, prompt()]).toEqual([1, null]);
    expect(votes()[1].body).toMatchObject({ verified: '0702', votes: [{ entry: 301, vote: 1 }] });
    await answer(second);
    expect([votes().length, pipe()]).toEqual([2, []]);
    expect(getState().votes.users.lo).toHaveLength(shown ? 0 : 1);
    if (shown) expect(prompt()).toMatchObject(shown);
    else expect(prompt()).toBeNull();
  });

  it('wait while the accounts can’t be read', async () => {
    // `sendAsVerified` then reports the network failure in place of the refusal, so the heart
    // waits and no prompt appears.
    account = new TypeError('Failed to fetch');
    give(301);
    await isRefused();
    expect([pipe()?.length, prompt()]).toEqual([1, null]);
  });
});

const SHOWN = { closeable: true, type: 'error' };
// Each row has the refusal, the page where the heart was given, the prompt, and how many votes
// stay in the pipe for another try.
test.each([
  ['TOO_MANY_REQUESTS', '/feed', { code: 'TMR-VOTE-SEND', timed: 10 }, 1],
  ['INSUFFICIENT_POT', '/vote/301', { code: 'IP-VOTE-SEND' }, 1],
  ['INSUFFICIENT_POT', '/feed', null, 1],
  ['UDID_MISMATCH', '/feed', { ...SHOWN, timed: false, code: false }, 0],
  ['NOT_VERIFIED', '/feed', { ...SHOWN, timed: 10, code: 'NVA' }, 0],
  ['NOT_VERIFIED', '/login', null, 0],
  ['VOTING_CLOSED', '/vote', null, 0],
  ['SOMETHING_ELSE', '/vote', null, 1],
  [undefined, '/vote', null, 1],
])('%s on %s', async (code, path, shown, left) => {
  standAt(path);
  give(301);
  // The viewer moves on before the answer. The page of the heart decides, so an empty pot on
  // `/feed` shows nothing, although the viewer is on a voting page by now.
  standAt('/vote/other');
  await answer(failed(code));
  if (shown) expect(prompt()).toMatchObject(shown);
  else expect(prompt()).toBeNull();
  expect(pipe()).toHaveLength(left);
});

test('the prompts lead on: out of the account, and to the FAQ', async () => {
  const press = (text: string) =>
    (prompt()?.children || []).find((button) => button.text === text)?.call?.();
  give(301);
  await answer(failed('UDID_MISMATCH'));
  press('Logga ut');
  expect(mockLogout).toHaveBeenCalled();
  dispatch(hidePrompt());
  give(301);
  await answer(failed('NOT_VERIFIED'));
  press('Läs mer');
  expect(navigate).toHaveBeenLastCalledWith('/faq');
});

describe('after a sign-out', () => {
  it('what is left still goes with its own token, without a word to anybody', async () => {
    give(301);
    give(301, 301, 301, 301);
    const { accessToken } = getState().user.users.lo;
    dispatch(userLoggedOut());
    await answer(ok);
    expect(carried().at(-1)).toEqual([[301, 5]]);
    expect(sent[1].headers.get('Authorization')).toBe(`Bearer ${accessToken}`);
    // This refusal shows a prompt to a signed-in viewer, but here nobody is left to read it.
    await answer(failed('UDID_MISMATCH'));
    expect(mockPosts).toEqual([]);
    expect(prompt()).toBeNull();
  });

  it('whoever comes next sends nothing of it; it waits for its own viewer', async () => {
    give(301);
    give(302);
    dispatch(userLoggedOut());
    signIn('vera', { accounts });
    await answer(ok);
    void dispatch(sendVotes());
    // The answer to the first call comes while vera is signed in, so 302 doesn't follow it.
    // `pipe()` reads the list of lo, whoever is signed in.
    expect(sent).toHaveLength(1);
    expect(pipe()).toMatchObject([{ entry: 302 }]);
    signIn('lo', { accounts });
    void dispatch(sendVotes());
    expect(carried()).toEqual([[[301, 1]], [[302, 1]]]);
  });
});

test('a login answered before or after a vote leaves the hearts as they are', async () => {
  const { lo } = getState().user.users;
  const hearts = () => getState().votes.users.lo;
  give(301, 301);
  void dispatch(login(lo));
  await answer(ok);
  expect(pipe()).toEqual([]);
  // The login was asked while the vote was on its way, so its answer can lack 301. The accepted
  // hearts must survive it, and the next heart must make 3, not 1.
  await answer({ sealed: { data: { votes: [{ e: 302, v: 1 }] } } });
  expect(hearts()).toMatchObject([
    { entry: 302, vote: 1 },
    { entry: 301, vote: 2 },
  ]);
  dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  expect(hearts()).toContainEqual({ entry: 301, vote: 3, type: 'v', round: 1 });
});

test('friends are asked once a minute for each song, and only those who are friends', async () => {
  const friend = (userId: string, state: string, jury = 4) => ({ userId, state, jury });
  const friends = {
    vera: friend('vera', 'FRIENDS'),
    otto: friend('otto', 'REQUEST_SENT'),
    milo: friend('milo', 'FRIENDS', 0),
  };
  signIn('lo');
  expect(await dispatch(getFriendsVote(301))).toBe(false);
  signIn('lo', { friends });
  const asked = dispatch(getFriendsVote(301));
  expect(await dispatch(getFriendsVote(301))).toBe(false);
  expect(sent.map(({ body }) => membersOf(body).userIds)).toEqual([['vera']]);
  await answer({ sealed: { vera: [{ e: 301, v: 2 }] } });
  expect(await asked).toBe(true);
  await jest.advanceTimersByTimeAsync(60_000);
  void dispatch(getFriendsVote(301));
  // An answer without vera means that she has no hearts now, so her old ones are cleared.
  await answer({ sealed: {} });
  expect(getState().votes.users.vera).toEqual([]);
});

test('a login that takes the friends’ hearts away ends the wait for them', async () => {
  signIn('lo', { friends: { vera: { userId: 'vera', state: 'FRIENDS', jury: 3 } } });
  void dispatch(getFriendsVote(301));
  await answer({ sealed: { vera: [{ e: 301, v: 2 }] } });
  dispatch(CLEAN_UP());
  // No time has passed, so this would send nothing if the minute for 301 still ran, and the next
  // `answer` would throw.
  void dispatch(getFriendsVote(301));
  await answer({ sealed: { vera: [{ e: 301, v: 3 }] } });
  expect(getState().votes.users.vera).toMatchObject([{ entry: 301, vote: 3 }]);
});

test('a hero vote counts when the service says so; an empty pot is remembered', async () => {
  const facebook = { type: 'facebook', value: 'fb', verified: true };
  signIn('lo', { accounts: [...accounts, facebook] });
  const voted = dispatch(sendHeroVote(301, 3, 'h', 2));
  await answer({ sealed: { status: 'success', hero: {} } });
  expect(await voted).toBe(true);
  expect(sent[0].body).toMatchObject({
    vote: [{ entry: 301, vote: 2, type: 'h' }],
    verified: 'fb',
  });
  const refused = dispatch(sendHeroVote(301, 3, 'h', 2));
  await answer(failed('INSUFFICIENT_POT'));
  expect(await refused).toBe(false);
  // The refused votes aren't added, so the total stays at 2.
  expect(getState().votes).toMatchObject({
    users: { lo: [{ entry: 301, vote: 2, type: 'h' }] },
    usersHero: { lo: [{ cid: 3, available: 0 }] },
  });
});

test('a service that has too much to do is asked less and less, and the viewer reads it once', async () => {
  // The prompt about too many votes comes only once in ten minutes, and an earlier test has shown
  // it. So begin an hour later.
  jest.setSystemTime(Date.now() + 60 * 60_000);
  give(301);
  const loop = setInterval(() => voteTries.isResting() || void dispatch(sendVotes()), 10_000);
  let prompts = 0;
  // Ten minutes have 60 turns of the loop. Fewer than 30 calls show that the pauses grow.
  for (let second = 0; second < 600; second++) {
    if (answers.length) await answer(failed('TOO_MANY_REQUESTS'));
    if (prompt()) {
      prompts += 1;
      expect(prompt()).toMatchObject({ closeable: true, timed: 10 });
      // Hidden at once, so that a second prompt would be counted.
      dispatch(hidePrompt());
    }
    await jest.advanceTimersByTimeAsync(1000);
  }
  clearInterval(loop);
  expect(prompts).toBe(1);
  expect(sent.length).toBeLessThan(30);
  expect(pipe()).toHaveLength(1);
});

describe('a moment of too many votes', () => {
  const BUSY = failed('TOO_MANY_REQUESTS');
  const banners = () => getState().notice.stack.length;
  let day = 1;
  beforeEach(() => {
    // The prompt about too many votes comes only once in ten minutes, and earlier tests have shown
    // it. So each test here is on another day.
    jest.setSystemTime(Date.now() + day++ * 24 * 60 * 60_000);
    // End the long pauses after the failures of earlier tests.
    voteTries.succeeded();
  });

  it('is over for the viewer as soon as the service takes their hearts', async () => {
    give(301);
    await answer(BUSY);
    expect(prompt()).toMatchObject({ code: 'TMR-VOTE-SEND' });
    await jest.advanceTimersByTimeAsync(1000);
    // The call has left by itself within the second.
    await answer(ok);
    expect([prompt(), pipe(), banners()]).toEqual([null, [], 0]);
  });

  it('covers no heart in the last minute', async () => {
    dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 1 }, n: { v: 0, ts: serverTime() + 50_000 } }));
    give(301);
    await answer(BUSY);
    // A banner takes the place of the prompt, which would cover the hearts while they still count.
    expect([prompt(), banners()]).toEqual([null, 1]);
  });
});

describe('a refusal that the app doesn’t know', () => {
  const WHO_KNOWS = failed('SOMETHING_ELSE');
  const shown = () => getState().votes.users.lo?.map(({ entry }) => entry);
  let loop: ReturnType<typeof setInterval>;
  /** What the service says to a call with these songs. */
  let judge: (songs: number[]) => Awaited<Answer>;

  const lasts = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      // An answer can set off the next call at once, so this goes on until none is out. It judges
      // the newest request but answers the oldest, which are the same only while one call is out
      // at a time.
      while (answers.length)
        await answer(
          judge(
            carried()
              .at(-1)!
              .map(([song]) => song),
          ),
        );
      await jest.advanceTimersByTimeAsync(1000);
    }
  };
  beforeEach(() => {
    dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 1, r: '1:' } }));
    // End the long pauses after the failures of earlier tests.
    voteTries.succeeded();
    loop = setInterval(() => voteTries.isResting() || void dispatch(sendVotes()), 10_000);
  });
  afterEach(() => {
    clearInterval(loop);
    voteTries.cancel();
  });

  it('of one heart holds up no other', async () => {
    judge = (songs) => (songs.includes(302) ? WHO_KNOWS : ok);
    give(301, 302, 303, 304);
    await lasts(10);
    expect(pipe()).toMatchObject([{ entry: 302 }]);
    // No refusal is noted for 305, so `nextVotes` sends it ahead of 302 and not together with it.
    give(305);
    await lasts(10);
    expect(pipe()).toMatchObject([{ entry: 302 }]);
  });

  it('ends a minute after the vote, and a login tells which hearts count', async () => {
    judge = () => WHO_KNOWS;
    give(301);
    await lasts(10);
    dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 0, r: '1:a' } }));
    // Still within the minute in which late votes are accepted. The next 60 seconds go past it,
    // with room for the time between two tries.
    await lasts(55);
    expect([pipe()?.length, shown()]).toEqual([1, [301]]);
    await lasts(60);
    expect([pipe(), getState().life.startLogin.isOwed]).toEqual([[], true]);
    const before = sent.length;
    await lasts(60);
    expect(sent).toHaveLength(before);
    void dispatch(login(getState().user.users.lo));
    await settle();
    // The app gave up without knowing whether the heart counted. The empty list says that it
    // didn't.
    await answer({ sealed: { data: { votes: [] } } });
    expect(shown()).toEqual([]);
    expect(prompt()).toBeNull();
  });

  it('costs no heart while it may pass, and no more calls than before', async () => {
    judge = () => WHO_KNOWS;
    give(301, 302, 303);
    await lasts(600);
    const before = sent.length;
    expect([pipe()?.length, shown()]).toEqual([3, [301, 302, 303]]);
    expect(before).toBeLessThan(40);
    judge = () => ok;
    await lasts(31);
    expect(pipe()).toEqual([]);
    // Each vote was refused alone before. So the first yes shows that the fault was the service's,
    // `noteSuccess` forgets all refusals, and the other two votes share the second call.
    expect(sent.length - before).toBeLessThanOrEqual(2);
  });
});
