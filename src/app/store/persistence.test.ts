/*
 * Drives the persistence against a simulated phone and compares the restored state with the rows
 * on its disk. A typical test fills a store, flushes it, perhaps damages a row, and then starts
 * again to see what comes back. `start` builds a new store on the same loaded modules, so runs
 * share the storage and the vault. Some tests call `readSlice` and `vitalPart` directly, to check
 * how single slices are read without going through the disk.
 */
import { itemQueued } from '@/backend/unfinished/unfinishedSlice';
import { setNewTokens, userLoggedIn, userLoggedOut } from '@/backend/user/userEvents';
import { getStateSuccess, setPushToken } from '@/core/contest/appActions';
import { showPrompt } from '@/core/life/lifeActions';
import { CLEAN_UP } from '@/core/store/actions';
import { storeOf } from '@/core/store/globalStore';
import { unchecked } from '@/core/values/unchecked';
import { storage } from '@/device/storage/storage';
import type { StoredValue } from '@/device/storage/storage.types';
import { vault } from '@/device/storage/vault';
import { addExternal } from '@/rewards/state/trophiesSlice';
import { registerVote } from '@/voting/state/voteActions';
import { playedFiles } from '../testing/phone/fileSystem';
import { phoneRests, takeNewPhone } from '../testing/phone/phone';
import { playedDatabase } from '../testing/phone/sqlite';
import { pass } from '../testing/waiting';
import { restorable, startPersistence } from './persistence';
import { readSlice, vitalPart } from './readSlice';
import { rootReducer } from './rootReducer';

/**
 * A snapshot of the rows at this moment, so one taken earlier can be compared with the disk as it
 * is later.
 */
const onDisk = () => Object.fromEntries(playedDatabase.rows);
const textOf = (row: StoredValue) => Buffer.from(row).toString();

/**
 * Real timers run in most tests here, so awaiting `restored` is enough. With fake timers somebody
 * else has to move the clock meanwhile, as `startWithFault` does.
 */
async function start() {
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  await persistence.restored;
  return { store, persistence };
}

const user = {
  currentUserId: 'lo',
  lastUserId: null,
  users: { lo: { userId: 'lo', accessToken: 'secret-token' } },
};

beforeEach(() => {
  takeNewPhone();
});
// Some tests use fake timers. Undoing that here works even when such a test fails halfway.
afterEach(() => jest.useRealTimers());

test('what a run has kept is there at the next start, but no prompt and no notice', async () => {
  const first = await start();
  first.store.dispatch(userLoggedIn(user.users.lo));
  first.store.dispatch(showPrompt('Hej'));
  await first.persistence.flush();

  const { store } = await start();
  expect(store.getState().user.users.lo.accessToken).toBe('secret-token');
  expect(store.getState().life.prompt).toBeNull();
  // The raw rows are searched, so this finds a token that was stored without encryption in
  // whichever row.
  expect(Object.values(onDisk()).map(textOf).join()).not.toContain('secret-token');
});

test('a small change writes its own slice alone, and no change writes nothing', async () => {
  const { store, persistence } = await start();
  store.dispatch(setPushToken('a'));
  await persistence.flush();
  // After its first write, the app also writes the row `olderRecordGone`. Wait for it, because all
  // rows are compared below.
  await phoneRests();
  const next = await start();
  const before = onDisk();
  await next.persistence.flush();
  expect(onDisk()).toEqual(before);
  next.store.dispatch(setPushToken('b'));
  await next.persistence.flush();
  // Encrypted again, a row looks different. So an equal row wasn't written.
  expect(onDisk()).toEqual({ ...before, 'k19.app': onDisk()['k19.app'] });
  expect(onDisk()).not.toEqual(before);
});

test.each([
  ['slices as records', { user, _persist: { version: 52 } }],
  ['slices as text', { user: JSON.stringify(user), _persist: '{"version":52}' }],
])('a plain record of an older version is read and then encrypted: %s', async (_form, record) => {
  // Everything lies unencrypted in the single row `k19`, where the newer form keeps its index and
  // gives each slice a row such as `k19.user`.
  await storage.write({ k19: JSON.stringify(record) });
  const { store, persistence } = await start();
  expect(store.getState().user).toEqual(user);
  store.dispatch(CLEAN_UP());
  await persistence.flush();
  expect(Object.values(onDisk()).map(textOf).join()).not.toContain('secret-token');
  expect((await start()).store.getState().user).toEqual(user);
});

const ACCOUNTS = [{ type: 'phone', value: '0701740605', verified: true }];

/** Returns the state, so that a test can compare it with what the next start restores. */
async function leaveRecord() {
  // Fills the slices `user`, `votes`, `unfinished`, `app` and `trophies` with values that differ
  // from the initial ones. Otherwise a lost slice would look like a kept one.
  const { store, persistence } = await start();
  store.dispatch(userLoggedIn({ ...user.users.lo, accounts: ACCOUNTS, refreshToken: 'old' }));
  store.dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  store.dispatch(itemQueued({ userId: 'lo', name: 'quizAnswers', item: { a: 2 } }));
  store.dispatch(setPushToken('kept'));
  store.dispatch(addExternal({ v: 7 }));
  await persistence.flush();
  return store.getState();
}

/**
 * No reducer is meant to answer this action, so the result is the state that a slice falls back
 * to.
 */
const initial = rootReducer(undefined, { type: 'start' });

test('a record from before any one member was there loses nothing else', async () => {
  // The round trip through JSON gives the values the form in which they come from the disk,
  // without members that are undefined.
  const record: Record<string, object> = JSON.parse(JSON.stringify(await leaveRecord()));
  for (const [slice, value] of Object.entries(record)) {
    expect(readSlice(slice, value)).toEqual(value);
    const first = Object.entries(initial[slice as keyof typeof initial]);
    // The slice `user` can't be read without the record of the signed-in user, so never leave out
    // its `users`.
    for (const [member, start] of first.filter(([name]) => name !== 'users' || slice !== 'user')) {
      const { [member]: _later, ...old } = value as Record<string, unknown>;
      // The member that was left out comes back with its initial value, and the others keep what
      // was stored. The slice's name is in both arrays so that a failure shows it.
      expect([slice, readSlice(slice, old)]).toEqual([slice, { ...old, [member]: start }]);
    }
  }
});

test.each([
  ['k19.lineup', 'damaged', ['lineup']],
  ['k19.user', '{"users":', ['user']],
  ['k19.votes', '{"users":{},"usersHero":{},"voteQueue":3,"votePipe":{}}', ['votes']],
  ['k19.predictions', '{"comps":{},"scores":[],"scoreboard":[]}', ['predictions']],
  ['k19', 'damaged', []],
])('damaged at %s, a record loses that row alone, and keeps it aside', async (key, text, lost) => {
  const before = await leaveRecord();
  // The word `damaged` is stored as it stands, so the vault can't open it. The other texts are
  // sealed properly: they can be opened, and then turn out to be cut off or to have a member of
  // the wrong type.
  const row = text === 'damaged' ? text : await vault.seal(text);
  await storage.write({ [key]: row });
  // The first try to copy the damaged row aside fails. The row must not be overwritten then.
  playedFiles.isFull = true;

  const { store, persistence } = await start();
  for (const slice of ['app', 'user', 'votes', 'lineup'] as const) {
    expect(store.getState()[slice]).toEqual((lost.includes(slice) ? initial : before)[slice]);
  }
  store.dispatch(setPushToken('a'));
  // This flush can't copy the row aside, and the next one can. If the first had overwritten the
  // row, the copy would no longer equal the damaged original.
  await persistence.flush();
  playedFiles.isFull = false;
  await persistence.flush();
  expect(onDisk()[`damaged.${key}`]).toEqual(row);
  expect((await start()).store.getState()).toEqual(store.getState());
});

test.each(['{"version":52}', '{"sealed":[],"version":52}', '[]'])(
  'an index that has lost its list costs nothing: %s',
  async (index) => {
    const before = await leaveRecord();
    // Replaces just the index. The encrypted rows of the slices are still there, and must be found
    // without the list that names them.
    await storage.write({ k19: index });
    const { user: viewers, votes, app, trophies } = (await start()).store.getState();
    expect([viewers, votes, app, trophies]).toEqual([
      before.user,
      before.votes,
      before.app,
      before.trophies,
    ]);
  },
);

test('one broken friend, account or vote is left out, and the others stay', async () => {
  const [vera, account, vote] = [
    { userId: 'vera' },
    { type: 'ap', value: '1' },
    { entry: 3, vote: 1 },
  ];
  const record = {
    version: 52,
    user: {
      currentUserId: 'lo',
      users: {
        lo: { ...user.users.lo, friends: { tuva: null, vera }, accounts: [null, account] },
        otto: null,
      },
    },
    votes: { voteQueue: { lo: [null, vote], vera: 3 } },
  };
  await storage.write({ k19: JSON.stringify(record) });
  const { user: restored, votes } = (await start()).store.getState();
  const lo = { ...user.users.lo, friends: { vera }, accounts: [account] };
  // What can't be read goes at the smallest level: the friend `tuva`, one account, one vote, the
  // whole user `otto`, and Vera's queue, because it isn't a list.
  expect(restored).toEqual({ ...user, users: { lo } });
  expect(votes.voteQueue).toEqual({ lo: [vote] });
});

test('after two crashes in a row the app keeps only the viewer and what is still to be sent', async () => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask'] });
  await leaveRecord();
  const disk = onDisk();
  async function crash(minutes: number) {
    const { persistence, store } = await start();
    // Shows that this run still got the full state. If it had started from the vital parts alone,
    // `trophies` would be at its initial value.
    expect(store.getState().trophies.external.v).toBe(7);
    jest.setSystemTime(Date.now() + minutes * 60_001);
    store.dispatch(setPushToken(`after ${minutes}`));
    await persistence.flush();
    await persistence.noteCrash();
    // A second report from the same run mustn't count again. Otherwise the first `crash(0)` would
    // already make two, and the next start would lose the trophies.
    await persistence.noteCrash();
  }
  await crash(0);
  // This run lasts longer than a minute, so its crash counts as the first again.
  await crash(2);
  // The count goes 1, then 1 again because the second run lasted 120,002 ms, and then 2. So only
  // the start after this one is reduced.
  await crash(0);

  const { store, persistence } = await start();
  const { user: viewers, votes, unfinished, app, trophies } = store.getState();
  expect(viewers.users.lo).toMatchObject({ accessToken: 'secret-token', refreshToken: 'old' });
  // The viewer's accounts must be kept too: the service takes hearts only from somebody with a
  // verified account.
  expect(viewers.users.lo.accounts).toEqual(ACCOUNTS);
  expect(viewers.users.lo).not.toHaveProperty('friends');
  expect(votes.voteQueue.lo).toMatchObject([{ entry: 301, vote: 1 }]);
  expect(unfinished.waiting.lo).toEqual({ quizAnswers: [{ a: 2 }] });
  expect(app.pushToken).toBe('after 0');
  expect(trophies).toEqual(initial.trophies);
  await persistence.flush();
  // Before the reduced state is written, the full row is copied aside unchanged.
  expect(onDisk()['damaged.k19.trophies']).toEqual(disk['k19.trophies']);
  store.dispatch(setPushToken('later'));
  await persistence.flush();
  // The reduced start isn't repeated: what is stored after it comes back whole.
  expect((await start()).store.getState()).toEqual(store.getState());
});

test('a sign-out that is the first change after two crashes leaves no copy of a token', async () => {
  await leaveRecord();
  for (let crashes = 0; crashes < 2; crashes++) await (await start()).persistence.noteCrash();
  const { persistence, store } = await start();
  // The sign-out comes before the first flush, which is when rows are copied aside. The row of
  // `user` holds the tokens, so it must be left out, while other slices are still copied.
  store.dispatch(userLoggedOut());
  await persistence.flush();
  expect(onDisk()).toHaveProperty(['damaged.k19.trophies']);
  expect(onDisk()).not.toHaveProperty(['damaged.k19.user']);
});

test.each<[keyof typeof initial, unknown]>([
  ['user', {}],
  ['user', { currentUserId: 'lo', users: { lo: null } }],
  ['app', null],
  ['app', { state: { current: 3, next: {} } }],
  // If the device id can't be read, `settingsVersion` must start anew too. The app makes a new id
  // only when it reads the settings. If that fails at the start, the main loop reads them only if
  // their version is new.
  ['app', { deviceID: { id: 'lo' }, pushTopics: 3, settingsVersion: 7 }],
  ['votes', {}],
  ['lineup', { ...initial.lineup, entries: [null] }],
  ['results', []],
  ['pulse', { ...initial.pulse, juryThemes: [null] }],
  ['group', { ...initial.group, groups: {} }],
  ['group', { ...initial.group, groups: [null] }],
  ['locale', 'no JSON'],
])('a stored %s of %j starts from its initial value', async (slice, value) => {
  // This sound slice lies beside the broken one, and shows that the damage doesn't spread to its
  // neighbours.
  const tmpUser = { user: { email: 'kept' } };
  await storage.write({ k19: JSON.stringify({ version: 52, tmpUser, [slice]: value }) });
  expect((await start()).store.getState()).toMatchObject({ tmpUser, [slice]: initial[slice] });
});

const news = { name: 'Nyheter', short: 'n', newsPush: 1, postsPush: 2 };

test.each<[string, object, object]>([
  [
    'lists of the state that are none',
    {
      state: {
        current: { seasonId: 9, votingClosed: 3, availPredictions: [1] },
        next: { availPredictions: 'x', ts: 5 },
      },
    },
    {
      settingsVersion: 7,
      state: { current: { seasonId: 9, availPredictions: [1] }, next: { ts: 5 } },
    },
  ],
  [
    'a season and a programme that can’t be read',
    { seasons: [9, {}, '8'], programs: [{ name: 3 }, news] },
    { settingsVersion: 7, seasons: [9, 8], programs: [news] },
  ],
  ['terms that can’t be read', { termsContent: 3 }, { settingsVersion: -1, termsContent: [] }],
])('%s cost neither the device’s id nor the viewer’s choice', async (_what, odd, expected) => {
  // `odd` comes last, so it can overwrite the sound values before it. `deviceID` and `pushTopics`
  // must survive in each case. `settingsVersion` goes back to -1 just for the terms, while a list
  // that lost single entries keeps it at 7.
  const app = { deviceID: 'old-device', pushTopics: 5, settingsVersion: 7, ...odd };
  await storage.write({ k19: JSON.stringify({ version: 52, app }) });
  const { app: restored } = (await start()).store.getState();
  expect(restored).toEqual({
    ...initial.app,
    deviceID: 'old-device',
    pushTopics: 5,
    ...expected,
  });
});

test('hearts that wait outlast the rest of their slice, also from before it had all members', () => {
  const voteQueue = { lo: [{ entry: 301, vote: 2 }] };
  // `users` can't be read, so `readSlice` alone wouldn't save the slice. `vitalPart` takes the
  // queue out and fills the rest from the initial state.
  expect(vitalPart('votes', { users: 3, voteQueue })).toEqual({ ...initial.votes, voteQueue });
});

test.each([
  ['terms that can’t be read', { termsContent: 3 }, 0],
  ['two crashes', {}, 2],
])('after %s, hearts that wait still belong to their season', async (_what, odd, crashes) => {
  const voteQueue = { lo: [{ entry: 301, vote: 2 }] };
  // No slice `season` is stored, so the season of the hearts can be learned only from `seasonId`.
  // It must survive even when the rest of `app` starts anew.
  const app = { deviceID: 'old-device', state: { current: { seasonId: 5 }, next: {} }, ...odd };
  const record = JSON.stringify({ version: 52, votes: { voteQueue }, app });
  await storage.write({ k19: record, 'k19:crashes': String(crashes) });
  const { store } = await start();
  expect(store.getState().votes.voteQueue).toEqual(voteQueue);
  // The service now reports season 6, and the queue is emptied because its hearts belong to 5. Had
  // the 5 been lost, the app would have nothing to compare with, and the hearts would stay.
  store.dispatch(getStateSuccess(unchecked({ c: { s: 6 } })));
  expect(store.getState().votes.voteQueue).toEqual({});
});

test('whatever is stored, the vital part of a slice is sound or nothing', () => {
  const odd = [null, 3, 'x', true, [], [null], {}, { lo: null }, { lo: [null] }];
  // `gone` is no slice at all. `constructor` isn't one either, but plain objects inherit a member
  // of that name, so a careless lookup would find something.
  for (const slice of [...Object.keys(initial), 'gone', 'constructor']) {
    const members = Object.keys(Object(initial[slice as keyof typeof initial]));
    // Tries each odd value as the whole slice and then as the only member under each known name.
    // With two members, nine values make 27 cases.
    const values = odd.flatMap((value) => [value, ...members.map((name) => ({ [name]: value }))]);
    for (const value of values) {
      const part = vitalPart(slice, value);
      // Sound means that `readSlice` accepts the part and has nothing to change in it.
      if (part !== undefined) expect(readSlice(slice, part)).toEqual(part);
    }
  }
});

/** Starts the app on a phone whose storage can't be read for the first `seconds`. */
async function startWithFault(seconds: number) {
  jest.useFakeTimers();
  playedDatabase.fault = 10;
  // Not awaited yet, because the start can end only while the loop below moves the clock. With
  // `Infinity` the fault never clears, and the start has to finish in spite of it.
  const started = start();
  for (let passed = 0; passed < 5; passed += 0.1) {
    if (passed > seconds) playedDatabase.fault = 0;
    await pass(100).then(phoneRests);
  }
  return started;
}

test('a storage that fails for a moment is asked again', async () => {
  const before = await leaveRecord();
  expect((await startWithFault(0.3)).store.getState().user).toEqual(before.user);
});

test('a record that could not be read stays, and is copied before another viewer takes its place', async () => {
  await leaveRecord();
  const disk = onDisk();
  const { store, persistence } = await startWithFault(Infinity);
  store.dispatch(setPushToken('new'));
  await persistence.flush();
  playedDatabase.fault = 0;
  await persistence.flush();
  // Nothing was written during the fault or after it: with nobody signed in, the unread record
  // takes precedence over the new token.
  expect(onDisk()).toEqual(disk);

  store.dispatch(userLoggedIn({ userId: 'otto' }));
  await persistence.flush();
  // Otto's sign-in may take the place of Lo's row, but only after that row was copied. The copy is
  // still encrypted, so it equals the old row byte for byte.
  expect(onDisk()['damaged.k19.user']).toEqual(disk['k19.user']);
  expect((await start()).store.getState().user.currentUserId).toBe('otto');
});

test('a renewed pair is on the device before anybody can see it', async () => {
  await leaveRecord();
  const { store, persistence } = await start();
  const onDevice: StoredValue[] = [];
  // Notes what the disk holds at the moment when the store tells its subscribers. So the order is
  // tested, not just the final result.
  store.subscribe(() => void onDevice.push(onDisk()['k19.user']));
  const pair = { userId: 'lo', oldRefreshToken: 'old', accessToken: 'a', refreshToken: 'renewed' };
  // The old refresh token matches the one from `leaveRecord`. `dispatchKept` has to write the new
  // pair first and change the store after that. With a plain dispatch, the noted row would still
  // hold the old pair.
  await persistence.dispatchKept(setNewTokens(pair));
  expect(onDevice).toHaveLength(1);
  expect(await vault.open(onDevice[0] as Uint8Array)).toContain('renewed');
  expect(store.getState().user.users.lo.refreshToken).toBe('renewed');
});
