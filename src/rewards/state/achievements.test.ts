/*
 * Runs the trophy thunks against the real store and faked services, and checks what they send,
 * post, announce and mark. A test calls `start` first, which signs in a new viewer and usually
 * loads their trophies, then reports events and waits for the queues to empty. The services answer
 * through `answers`, which a test may change midway to play an outage, a refusal or a slow reply.
 * `sent` and `mockPost` record the calls, and `start` begins both afresh.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { heldBack, until } from '@/app/testing/waiting';
import { getSettingsSuccess, getStateSuccess } from '@/core/contest/appActions';
import { MOST_HEARTS } from '@/core/contest/rules';
import { globalStore } from '@/core/store/globalStore';
import { unchecked } from '@/core/values/unchecked';
import { wait } from '@/core/values/wait';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { getResultsSuccess } from '@/lineup/state/resultsSlice';
import { lineupFile } from '@/lineup/state/testSeason';
import {
  checkForAchievements,
  getFriendAchievements,
  getUserAchievements,
  goOnWithTrophies,
  unlockRewards,
} from './achievements';
import { addExternal, getUserAchievementsSuccess } from './trophiesSlice';
import type { EventDetails } from './trophyRules';
import { findTrophy } from './trophyTree';

/**
 * Jest lifts `jest.mock` above the other statements, and lets its factory use outer variables only
 * if their names begin with `mock`. The arrow function in the factory reads this one when a post
 * is sent, by which time it has its value.
 */
const mockPost = jest.fn();
jest.mock('@/feed/state/sendGraphQLPost', () => ({
  sendGraphQLPost: (...args: unknown[]) => mockPost(...args),
}));

/**
 * The trophies that the service lists. The rule `gone` points to 99, which isn't here, so it is
 * earned but can't be won.
 */
const CODES = [1, 2, 3, 4, 5, 21, 22, 28, 29, 31, 38, 39, 40, 53, 104];
/**
 * Some codes are strings and some numbers. The expected bodies hold numbers throughout, so the
 * tests also check that '53' is sent as 53.
 */
const rules = {
  v: 1,
  sticky_trophies: {
    sticky: { who_you_are: '2', friends_5: 3, friends_20: 4, friends_50: 5, song: '53', gone: 99 },
  },
  seasonal_trophies: {
    5: {
      '1_vote': 21,
      '2_vote': '22',
      '1_pred': 31,
      arena_checkin: 28,
      vote_all: 29,
      gave_5_hearts: 38,
      gave_winner_5: 39,
    },
  },
  qr_unlocks: [{ code: 'KIOSK', trophy: '40' }],
};

/**
 * Builds the service's nested answer: contest, category, then trophies keyed by code.
 * `treeOf([1])` lists all of `CODES` with only 1 unlocked. Another `name` makes it the tree of
 * another contest.
 */
function treeOf(won: number[], name = 'Kvintora', codes = CODES) {
  const items = codes.map((code) => [code, { info: { code }, unlocked: won.includes(code) }]);
  const children = { all: { children: Object.fromEntries(items) } };
  return { info: { name }, children: { a: { info: { name: 'Alla' }, children } } };
}

type Answer = ReturnType<Parameters<typeof startFakeServices>[0]>;
let answers: { GET: (request: SentRequest) => Answer; PUT: (request: SentRequest) => Answer };
let sent: SentRequest[];
/**
 * The thunks' module remembers per viewer when trophies were read, accepted or found lacking, and
 * that memory outlives a test. A new id for each start keeps one test from seeing another's.
 */
let viewers = 0;

interface Scene {
  won?: number[];
  user?: object;
  /** The stored hearts for each entry. */
  voted?: Record<number, number>;
  /**
   * The number of the current show in season 5. By default it is 2, so a stored vote for entry
   * 101, which has a result in show 1, belongs to a show that is over.
   */
  running?: number;
  /** Whether the test begins before the viewer's trophies are loaded. */
  isEarly?: boolean;
}

/**
 * Trophy 1 counts as won unless a scene says otherwise. Else it would turn up among the expected
 * codes of nearly every test.
 */
async function start({ won = [1], user, voted = {}, running = 2, isEarly }: Scene = {}) {
  mockPost.mockClear();
  const userId = `viewer${++viewers}`;
  answers = { GET: () => ({ body: treeOf(won) }), PUT: ({ body }) => ({ body }) };
  const votes = Object.entries(voted).map(([entry, vote]) => ({ entry: Number(entry), vote }));
  // The handler looks up `answers` at each request, so a test can replace `GET` or `PUT` after the
  // start.
  sent = startFakeServices(
    (request) => answers[request.method === 'PUT' ? 'PUT' : 'GET'](request),
    {
      votes: unchecked({ users: { [userId]: votes } }),
    },
  );
  const { dispatch } = globalStore;
  dispatch(getStateSuccess(unchecked({ c: { s: 5, c: running } })));
  dispatch(getLineupSuccess(lineupFile()));
  const results = [
    { eid: 101, cid: 1, fp: 1 },
    { eid: 102, cid: 1, fp: 2 },
  ];
  dispatch(getResultsSuccess(unchecked({ seasonId: 5, version: 1, results })));
  dispatch(addExternal(rules));
  signIn(userId, { birthYear: 1990, ...user });
  // Awaiting this reading makes the viewer's trophies fresh, so an event reported right after it
  // is judged without another call.
  if (!isEarly) await dispatch(getUserAchievements());
}

/**
 * The promise resolves once the deed is queued, not when it is judged. So tests go on to `settles`
 * or `until` before they look at the results.
 */
const report = (event: string, details?: EventDetails) =>
  globalStore.dispatch(checkForAchievements(details, event));
/** Whether something that the viewer has done or won is still to be judged or sent. */
function waits() {
  // Looks at both outboxes, deeds and unlocks, but only at those of the viewer who is signed in
  // now.
  const { unfinished, user } = globalStore.getState();
  const queues = unfinished.waiting[user.currentUserId ?? ''] ?? {};
  return Object.values(queues).some((queue) => queue.length > 0);
}
/**
 * Ends only when both queues are empty. While a service keeps failing they aren't, so tests of an
 * outage wait for a request or a fixed time instead.
 */
const settles = () => until(() => !waits());
const fetchTree = () => globalStore.dispatch(getUserAchievements());
/**
 * Bodies in the order of sending. A trophy that is sent again is listed again, so this also shows
 * repeated attempts.
 */
const puts = () => sent.filter(({ method }) => method === 'PUT').map(({ body }) => body);
const banners = () => JSON.stringify(globalStore.getState().notice).match(/"tID"/g)?.length ?? 0;
/**
 * Gives false for a locked trophy, but undefined if the viewer's stored trophies don't include it
 * at all.
 */
function isMarked(code: number) {
  const { trophies, user } = globalStore.getState();
  return findTrophy(trophies.users[user.currentUserId ?? '']?.achievements, code)?.unlocked;
}

/**
 * Lets a test keep a request open, do something meanwhile, and then decide when the answer
 * arrives.
 */
function held() {
  const { answer, release } = heldBack<Awaited<Answer>>();
  return { answer: () => answer, release };
}

const complete = { firstName: 'Lo', lastName: 'Ek', gender: 'x', postal_code: '12345' };
/**
 * The state is part of each id, or the 20 friends and the 30 sent requests would overwrite each
 * other in one object.
 */
const friends = (count: number, state: string) =>
  Array.from({ length: count }, (_, at) => [`${state}${at}`, { state }]);
/**
 * Fifty entries, of which twenty are friends. That wins 3 and 4, but not 5, which needs fifty.
 */
const twenty = {
  friends: Object.fromEntries([...friends(20, 'FRIENDS'), ...friends(30, 'REQUEST_SENT')]),
};
const hearts = (entry: number, vote: number) => ({ votes: [{ entry, vote }] });

// Each row has a name, a scene, an event with its details, and the codes to be sent, whose order
// counts. For example, a vote for 201 by a viewer who holds 1 and 21 sends 29 and then 22, while
// with `MOST_HEARTS - 1` hearts and without 21 it sends 22 alone.
test.each<[string, Scene, string, EventDetails, number[]]>([
  ['a child', { won: [], user: { birthYear: 2020 } }, 'song', {}, []],
  ['an event of its own', {}, 'song', {}, [53]],
  ['what is won already', { won: [1, 53] }, 'song', {}, []],
  ['a code that the tree lacks', {}, 'gone', {}, []],
  ['a rule that is no event', {}, 'friends_5', {}, []],
  ['twenty friends', { user: { ...complete, ...twenty } }, 'friends', {}, [3, 4]],
  ['a complete profile', { user: complete }, 'any', {}, [2]],
  ['a short postal code', { user: { ...complete, postal_code: '1234' } }, 'any', {}, []],
  ['a name of one letter', { user: { ...complete, firstName: 'L' } }, 'any', {}, []],
  ['a scanned code', {}, 'qr_scanned', { tkey: 40 }, [40]],
  ['a code of no check-in', {}, 'qr_scanned', { tkey: 53 }, []],
  ['the arena', {}, 'arena_checkin', {}, [28]],
  ['a prediction', {}, 'prediction', { cid: '1' }, [31]],
  ['all hearts but one', {}, 'vote', hearts(201, MOST_HEARTS - 1), [22]],
  [
    'votes of two shows',
    {},
    'vote',
    {
      votes: [
        { entry: 201, vote: 1 },
        { entry: 101, vote: 1 },
      ],
    },
    [21],
  ],
  ['the last show, after all others', { won: [1, 21] }, 'vote', hearts(201, 1), [29, 22]],
  ['a vote in the running show', { voted: { 101: 1 }, running: 1 }, 'any', {}, []],
  ['all hearts for a finalist', { won: [1, 21], voted: { 101: MOST_HEARTS } }, 'start', {}, [39]],
  ['five for another', { won: [1, 21], voted: { 101: 4, 102: 5 } }, 'start', {}, []],
])('%s wins what the rules say', async (_, scene, event, details, codes) => {
  await start(scene);
  await report(event, details);
  await settles();
  expect(puts()).toEqual(codes.map((code) => ({ code })));
});

test('one check is judged by one list, and checks that overlap win nothing twice', async () => {
  await start({ won: [], user: complete, voted: { 101: 1 } });
  // Neither report waits for the other. The second finds an equal deed in the queue and adds none.
  await Promise.all([
    report('vote', hearts(201, MOST_HEARTS)),
    report('vote', hearts(201, MOST_HEARTS)),
  ]);
  await settles();
  // Trophy 29 is missing although 21 and 22 are both won here: the deed is judged by the list as
  // it was before, in which 21 was still locked.
  expect(puts()).toEqual([1, 2, 38, 21, 22].map((code) => ({ code })));
  // All five are posted to the feed, but the start trophy gets no banner, which leaves four.
  expect([mockPost.mock.calls.length, banners()]).toEqual([5, 4]);
});

describe('before the trophies have loaded', () => {
  test.each<[string, EventDetails, number[]]>([
    ['arena_checkin', {}, [1, 28]],
    ['vote', hearts(101, MOST_HEARTS), [1, 38, 21]],
  ])('%s is kept, and wins once they have', async (event, details, codes) => {
    await start({ won: [], isEarly: true });
    await Promise.all([report(event, details), report(event, details)]);
    // The deed is held until the viewer's trophies have been read once since the app started, so
    // nothing is sent yet.
    expect([puts(), waits()]).toEqual([[], true]);
    await fetchTree();
    await settles();
    expect([puts(), banners()]).toEqual([codes.map((code) => ({ code })), codes.length - 1]);
  });

  test('what was done in an earlier season wins nothing', async () => {
    await start({ won: [], isEarly: true });
    await report('song');
    // The deed was stored with season 5. When it is judged, season 6 is current, so it is dropped
    // as a whole, and not even trophy 1 is won.
    globalStore.dispatch(getStateSuccess(unchecked({ c: { s: 6, c: 1 } })));
    await fetchTree();
    await settles();
    expect(puts()).toEqual([]);
  });

  test('another viewer gets nothing of it, and its own viewer all', async () => {
    await start({ won: [1], isEarly: true });
    const userId = globalStore.getState().user.currentUserId!;
    await report('song');
    signIn('otto', { birthYear: 1970 });
    // This reading is Otto's. The first viewer's deed waits for a reading of their own trophies,
    // so it stays where it is.
    await fetchTree();
    expect(puts()).toEqual([]);
    signIn(userId, { birthYear: 1990 });
    // The main loop calls this every ten seconds.
    globalStore.dispatch(goOnWithTrophies());
    await fetchTree();
    await settles();
    expect(puts()).toEqual([{ code: 53 }]);
  });

  test('a friend who signs in on the same device, and reads them, wins none of them', async () => {
    await start({ isEarly: true });
    const { dispatch, getState } = globalStore;
    const userId = getState().user.currentUserId!;
    const stored = { name: 'Alla', sort_order: 1, slug: 'alla', hidden: false };
    const achievements = [{ ...stored, trophies: [{ code: 104 }] }];
    // Puts a tree into the store without a reading. So the unlock finds its trophy and marks it,
    // but then waits, since no reading has been noted for this viewer.
    dispatch(getUserAchievementsSuccess({ userId }, { achievements }));
    void dispatch(unlockRewards(104));
    await wait(10);
    signIn('otto', { birthYear: 1970 });
    // Reading the friend's trophies counts as a reading for that friend, which wakes the waiting
    // unlock while Otto is signed in. It must stop there, or the trophy would be sent in Otto's
    // name.
    await dispatch(getFriendAchievements({ userId }));
    await wait(10);
    expect(puts()).toEqual([]);
  });

  test('nothing is kept of a child', async () => {
    await start({ won: [], isEarly: true, user: { birthYear: 2020 } });
    await report('song');
    expect(waits()).toBe(false);
  });

  test('a stored catalogue wins nothing that was won on another device', async () => {
    await start({ isEarly: true, won: [1, 53] });
    // The stored tree still shows 53 as locked, while the service has it as won. Judged by this
    // tree, `song` would win it a second time.
    const trophies = [{ code: 1, unlocked: true }, { code: 53 }];
    const older = { name: 'Alla', sort_order: 1, slug: 'alla', hidden: false, trophies };
    const userId = globalStore.getState().user.currentUserId!;
    globalStore.dispatch(getUserAchievementsSuccess({ userId }, { achievements: [older] }));
    await Promise.all([report('song'), report('arena_checkin')]);
    expect([puts(), waits()]).toEqual([[], true]);
    await fetchTree();
    await settles();
    expect(puts()).toEqual([{ code: 28 }]);
  });
});

test('trophies that were read a minute ago are read again before one is won', async () => {
  await start();
  // A minute is more than the 15 seconds for which a reading counts as fresh. The clock then
  // stands still, so the tree read for `song` is still fresh for `arena_checkin`.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  answers.GET = () => ({ body: treeOf([1, 53]) });
  await report('song');
  // The mark comes from the new tree, not from a win, so no PUT for 53 may follow.
  await until(() => !!isMarked(53));
  await report('arena_checkin');
  await settles();
  clock.mockRestore();
  expect(puts()).toEqual([{ code: 28 }]);
});

test('a trophy that a fresh tree has lacked is asked for by no vote for ten minutes', async () => {
  await start();
  let now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now);
  const seasonal_trophies = { 5: { '2_vote': 22, gave_5_hearts: 777 } };
  // Replaces the rules of season 5 and leaves the sticky ones. So the votes for 101 below no
  // longer earn 21, while `song` still wins 53.
  globalStore.dispatch(addExternal({ seasonal_trophies }));
  // Moves the clock on, reports an event and counts the readings it causes. Each step is at least
  // a minute, so a judged deed has to read the tree anew, and 0 means that no deed was queued.
  const readings = async (minutes: number, event: string, details?: EventDetails) => {
    now += minutes * 60_000;
    const before = sent.length;
    await report(event, details);
    await settles();
    return sent.slice(before).filter(({ method }) => method === 'GET').length;
  };
  const all = hearts(101, MOST_HEARTS);
  expect(await readings(1, 'vote', all)).toBe(1);
  expect(await readings(1, 'vote', all)).toBe(0);
  // Other events, and a vote that wins another trophy, still read the viewer's trophies anew.
  expect(await readings(1, 'song')).toBe(1);
  expect(await readings(1, 'gone')).toBe(1);
  expect(await readings(1, 'gone')).toBe(1);
  // Trophy 22 is in the list, so this vote is judged. It earns 777 as well, which is found lacking
  // again, and the ten minutes start anew.
  expect(await readings(1, 'vote', hearts(201, MOST_HEARTS))).toBe(1);
  // Eleven minutes after that last finding, the vote may ask once more.
  expect(await readings(11, 'vote', all)).toBe(1);
  // Once the service lists the trophy, it can be won.
  answers.GET = () => ({ body: treeOf([], 'Kvintora', [777]) });
  await fetchTree();
  await report('vote', all);
  await settles();
  clock.mockRestore();
  expect(puts()).toEqual([{ code: 53 }, { code: 22 }, { code: 777 }]);
});

test('while the trophies can’t be read anew, what was done waits, and wins once', async () => {
  await start();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  answers.GET = () => ({ status: 500 });
  const before = sent.length;
  await Promise.all([report('song'), report('song')]);
  await report('arena_checkin');
  await wait(300);
  // One deed asks for all, or each new heart would make all phones ask a service that is down.
  expect([puts(), isMarked(53), sent.length - before]).toEqual([[], false, 1]);
  answers.GET = () => ({ body: treeOf([1]) });
  await until(() => banners() > 1);
  clock.mockRestore();
  // The two unlocks may go out in either order. `arrayContaining` would also accept extra
  // requests, so the length is checked below.
  expect([puts(), mockPost.mock.calls.length]).toEqual([
    expect.arrayContaining([{ code: 53 }, { code: 28 }]),
    2,
  ]);
  expect(puts()).toHaveLength(2);
});

test('while the rules can’t be read anew, the stored ones judge what was done in a season they know', async () => {
  await start();
  const { dispatch, getState } = globalStore;
  dispatch(
    getSettingsSuccess({ settings: { ...getState().app.settings, metadata: 'https://m.example' } }),
  );
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * 60 * 60_000);
  // Only the rules fail; the viewer's trophies can still be read. The stored rules include season
  // 5, so they may judge `song`.
  answers.GET = ({ url }) => (url.includes('m.example') ? { status: 500 } : { body: treeOf([1]) });
  await report('song');
  await until(() => puts().length > 0);
  // The stored rules have nothing for season 6, so the next deed can't be judged by them and stays
  // in its queue.
  dispatch(getStateSuccess(unchecked({ c: { s: 6, c: 1 } })));
  clock.mockReturnValue(Date.now() + 60_000);
  await report('qr_scanned', { tkey: 40 });
  await wait(300);
  expect(puts()).toEqual([{ code: 53 }]);
  // Now the call for the rules succeeds. That is enough to judge the waiting deed, although the
  // answer lists no trophies.
  answers.GET = ({ url }) => ({ body: url.includes('m.example') ? { v: 1 } : treeOf([1, 53]) });
  await until(() => puts().length > 1);
  clock.mockRestore();
  expect(puts()).toEqual([{ code: 53 }, { code: 40 }]);
});

test("a rank's trophy is stored without a word", async () => {
  await start();
  // The code is given as a string and sent as a number. A silent unlock ends as soon as the
  // service has accepted it, before the post and the banner.
  await globalStore.dispatch(unlockRewards('104'));
  expect([puts(), mockPost.mock.calls, banners()]).toEqual([[{ code: 104 }], [], 0]);
});

test('after a refusal nothing is announced, and the next tree lets it be won anew', async () => {
  await start();
  // The service's no is final: the unlock leaves the queue and isn't sent again. The mark was set
  // before sending, so the second `song` finds 53 won and sends nothing.
  answers.PUT = () => ({ status: 400, body: { type: 'INVALID_INPUT' } });
  await report('song');
  await settles();
  await report('song');
  await settles();
  expect([puts().length, mockPost.mock.calls, banners(), isMarked(53)]).toEqual([1, [], 0, true]);
  // Nothing is waiting or accepted for 53 any more, so the tree's own word counts, and the mark
  // goes.
  await fetchTree();
  expect(isMarked(53)).toBe(false);
});

test.each<[string, Awaited<Answer>]>([
  ['a dead line', new Error('hung up')],
  ['a fault of the service', { status: 500 }],
])('after %s the trophy is sent again, and told once', async (_, failure) => {
  await start();
  answers.PUT = () => failure;
  await report('song');
  await until(() => puts().length > 0);
  // The tree shows 53 as locked, but its unlock is still in the queue, so the mark is kept and the
  // next `song` doesn't win it twice.
  await fetchTree();
  await report('song');
  expect([mockPost.mock.calls, banners(), isMarked(53)]).toEqual([[], 0, true]);
  // Now the service accepts the trophy. Any answer without an error means that, even an empty one.
  answers.PUT = () => ({ body: {} });
  await until(() => banners() > 0);
  expect([mockPost.mock.calls.length, banners()]).toEqual([1, 1]);
});

test('a tree that is older than an unlock leaves its mark', async () => {
  await start();
  const [put, tree] = [held(), held()];
  answers.PUT = put.answer;
  await report('song');
  await until(() => puts().length > 0);
  await fetchTree();
  // The trophy is stored until the service has answered, in case that the app closes.
  expect([isMarked(53), waits()]).toEqual([true, true]);

  // This reading begins before the service accepts the trophy and ends after it. By then the queue
  // is empty, so the mark depends on the list of codes accepted since the reading began.
  answers.GET = tree.answer;
  const fetching = fetchTree();
  put.release({ body: { code: 53 } });
  await settles();
  tree.release({ body: treeOf([1]) });
  await fetching;
  expect(isMarked(53)).toBe(true);

  // This reading begins after the acceptance, so a tree that shows 53 as locked is believed.
  answers.GET = () => ({ body: treeOf([1]) });
  await fetchTree();
  expect(isMarked(53)).toBe(false);
});

test('the next viewer is told nothing of an unlock that was under way', async () => {
  await start();
  const put = held();
  answers.PUT = put.answer;
  await report('song');
  await until(() => puts().length > 0);
  signIn('otto', { birthYear: 1970 });
  // Gives Otto a tree of his own. Without it, `isMarked(53)` would be undefined rather than false.
  await fetchTree();
  put.release({ body: { code: 53 } });
  await wait(10);
  expect([mockPost.mock.calls, banners(), isMarked(53)]).toEqual([[], 0, false]);
});

// The last value is the expected mark of trophy 1. Failed or unreadable answers leave the stored
// tree as it was; a readable tree of another contest replaces it with one that lacks the trophy.
test.each<[string, Awaited<Answer>, true | undefined]>([
  ['a failure leaves the collection', { status: 500 }, true],
  ['nonsense leaves the collection', { body: { children: 7 } }, true],
  ["another contest's tree empties it", { body: treeOf([1], 'Annan') }, undefined],
])('%s', async (_, answer, mark) => {
  await start();
  answers.GET = () => answer;
  await fetchTree();
  expect(isMarked(1)).toBe(mark);
});

test('a trophy is stored whatever plain text says so, and sent once', async () => {
  // Each round signs in a new viewer, for whom 53 is still to be won, and starts with no banners
  // and no recorded requests.
  for (const body of ['', 'OK', 'null']) {
    await start();
    answers.PUT = () => ({ body });
    await report('song');
    await until(() => banners() > 0);
    expect([puts(), isMarked(53)]).toEqual([[{ code: 53 }], true]);
  }
});
