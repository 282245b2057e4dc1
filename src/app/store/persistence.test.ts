import { itemQueued } from '@/backend/unfinished/unfinishedSlice';
import { setNewTokens, userLoggedIn, userLoggedOut } from '@/backend/user/userEvents';
import { setPushToken } from '@/core/contest/appActions';
import { showPrompt } from '@/core/life/lifeActions';
import { CLEAN_UP } from '@/core/store/actions';
import { storeOf } from '@/core/store/globalStore';
import type { StoredValue } from '@/device/storage/storage.types';
import { addExternal } from '@/rewards/state/trophiesSlice';
import { registerVote } from '@/voting/state/voteActions';
import { restorable, startPersistence } from './persistence';
import { readSlice } from './readSlice';
import { rootReducer } from './rootReducer';

const mockDisk: Record<string, StoredValue> = {};
const mockWrites: string[][] = [];
/** How many of the next calls will fail. */
const mockFaults = { read: 0, write: 0 };

jest.mock('@/device/storage/storage', () => ({
  storage: {
    read: async (prefix: string) => {
      if (mockFaults.read-- > 0) throw new Error('Busy.');
      return Object.fromEntries(Object.entries(mockDisk).filter(([key]) => key.startsWith(prefix)));
    },
    write: async (changes: Record<string, StoredValue | null>) => {
      if (mockFaults.write-- > 0) throw new Error('Full.');
      mockWrites.push(Object.keys(changes));
      for (const [key, value] of Object.entries(changes)) {
        if (value === null) delete mockDisk[key];
        else mockDisk[key] = value;
      }
    },
  },
}));

// Flipping the bits is enough encryption for these tests.
const mockTurn = (bytes: Uint8Array) => bytes.map((byte) => byte ^ 255);
jest.mock('@/device/storage/vault', () => ({
  vault: {
    seal: async (text: string) => mockTurn(new TextEncoder().encode(text)),
    open: async (sealed: Uint8Array) => new TextDecoder().decode(mockTurn(sealed)),
    replaceLostKey: async () => {},
  },
}));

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
  Object.keys(mockDisk).forEach((key) => delete mockDisk[key]);
  mockWrites.length = 0;
  Object.assign(mockFaults, { read: 0, write: 0 });
});
afterEach(() => jest.useRealTimers());

test('what a run has kept is there at the next start, but no prompt and no notice', async () => {
  const first = await start();
  first.store.dispatch(userLoggedIn(user.users.lo));
  first.store.dispatch(showPrompt('Hej'));
  await first.persistence.flush();

  const { store } = await start();
  expect(store.getState().user.users.lo.accessToken).toBe('secret-token');
  expect(store.getState().life.prompt).toBeNull();
  expect(JSON.stringify(Object.values(mockDisk).map(String))).not.toContain('secret-token');
});

test('a small change writes its own slice alone, and no change writes nothing', async () => {
  const { store, persistence } = await start();
  store.dispatch(setPushToken('a'));
  await persistence.flush();
  const next = await start();
  mockWrites.length = 0;
  await next.persistence.flush();
  next.store.dispatch(setPushToken('b'));
  await next.persistence.flush();
  expect(mockWrites).toEqual([['k19.app', 'k19']]);
});

test.each([
  ['slices as records', { user, _persist: { version: 52 } }],
  ['slices as text', { user: JSON.stringify(user), _persist: '{"version":52}' }],
])('a plain record of an older version is read and then encrypted: %s', async (_form, record) => {
  mockDisk.k19 = JSON.stringify(record);
  const { store, persistence } = await start();
  expect(store.getState().user).toEqual(user);
  store.dispatch(CLEAN_UP());
  await persistence.flush();
  expect(String(mockDisk.k19)).not.toContain('secret-token');
  expect((await start()).store.getState().user).toEqual(user);
});

const ACCOUNTS = [{ type: 'phone', value: '0701740605', verified: true }];

/** A run that has stored a viewer, a heart and something in `app`. */
async function leaveRecord() {
  const { store, persistence } = await start();
  store.dispatch(userLoggedIn({ ...user.users.lo, accounts: ACCOUNTS, refreshToken: 'old' }));
  store.dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  store.dispatch(itemQueued({ userId: 'lo', name: 'quizAnswers', item: { a: 2 } }));
  store.dispatch(setPushToken('kept'));
  store.dispatch(addExternal({ v: 7 }));
  await persistence.flush();
  return store.getState();
}

const initial = rootReducer(undefined, { type: 'start' });
const seal = (text: string) => mockTurn(new TextEncoder().encode(text));

test('a record from before any one member was there loses nothing else', async () => {
  const record: Record<string, object> = JSON.parse(JSON.stringify(await leaveRecord()));
  for (const [slice, value] of Object.entries(record)) {
    expect(readSlice(slice, value)).toEqual(value);
    const first = Object.entries(initial[slice as keyof typeof initial]);
    // A user's id is worth nothing without the user's record.
    for (const [member, start] of first.filter(([name]) => name !== 'users' || slice !== 'user')) {
      const { [member]: _later, ...old } = value as Record<string, unknown>;
      expect([slice, readSlice(slice, old)]).toEqual([slice, { ...old, [member]: start }]);
    }
  }
});

test.each<[string, StoredValue, string[]]>([
  ['k19.lineup', 'damaged', ['lineup']],
  ['k19.user', seal('{"users":'), ['user']],
  ['k19.votes', seal('{"users":{},"usersHero":{},"voteQueue":3,"votePipe":{}}'), ['votes']],
  ['k19.predictions', seal('{"comps":{},"scores":[],"scoreboard":[]}'), ['predictions']],
  ['k19', 'damaged', []],
])('damaged at %s, a record loses that row alone, and keeps it aside', async (key, row, lost) => {
  const before = await leaveRecord();
  mockDisk[key] = row;
  // The first try to move it aside fails. It must not be overwritten then.
  mockFaults.write = 1;

  const { store, persistence } = await start();
  for (const slice of ['app', 'user', 'votes', 'lineup'] as const) {
    expect(store.getState()[slice]).toEqual((lost.includes(slice) ? initial : before)[slice]);
  }
  store.dispatch(setPushToken('a'));
  await persistence.flush();
  await persistence.flush();
  expect(mockDisk[`damaged.${key}`]).toEqual(row);
  expect((await start()).store.getState()).toEqual(store.getState());
});

test.each(['{"version":52}', '{"sealed":[],"version":52}', '[]'])(
  'an index that has lost its list costs nothing: %s',
  async (index) => {
    const before = await leaveRecord();
    mockDisk.k19 = index;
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
  mockDisk.k19 = JSON.stringify({
    version: 52,
    user: {
      currentUserId: 'lo',
      users: {
        lo: { ...user.users.lo, friends: { tuva: null, vera }, accounts: [null, account] },
        otto: null,
      },
    },
    votes: { voteQueue: { lo: [null, vote], vera: 3 } },
  });
  const { user: restored, votes } = (await start()).store.getState();
  const lo = { ...user.users.lo, friends: { vera }, accounts: [account] };
  expect(restored).toEqual({ ...user, users: { lo } });
  expect(votes.voteQueue).toEqual({ lo: [vote] });
});

test('after two crashes in a row the app keeps only the viewer and what is still to be sent', async () => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask'] });
  await leaveRecord();
  const disk = { ...mockDisk };
  async function crash(minutes: number) {
    const { persistence, store } = await start();
    expect(store.getState().trophies.external.v).toBe(7);
    jest.setSystemTime(Date.now() + minutes * 60_001);
    store.dispatch(setPushToken(`after ${minutes}`));
    await persistence.flush();
    await persistence.noteCrash();
    await persistence.noteCrash();
  }
  await crash(0);
  // A long run ends the row.
  await crash(2);
  await crash(0);

  const { store, persistence } = await start();
  const { user: viewers, votes, unfinished, app, trophies } = store.getState();
  expect(viewers.users.lo).toMatchObject({ accessToken: 'secret-token', refreshToken: 'old' });
  // Without it the service refuses the hearts.
  expect(viewers.users.lo.accounts).toEqual(ACCOUNTS);
  expect(viewers.users.lo).not.toHaveProperty('friends');
  expect(votes.voteQueue.lo).toMatchObject([{ entry: 301, vote: 1 }]);
  expect(unfinished.waiting.lo).toEqual({ quizAnswers: [{ a: 2 }] });
  expect(app.pushToken).toBe('after 0');
  expect(trophies).toEqual(initial.trophies);
  await persistence.flush();
  expect(mockDisk['damaged.k19.trophies']).toEqual(disk['k19.trophies']);
  expect((await start()).store.getState()).toEqual(store.getState());
});

test('a sign-out that is the first change after two crashes leaves no copy of a token', async () => {
  await leaveRecord();
  for (let crashes = 0; crashes < 2; crashes++) await (await start()).persistence.noteCrash();
  const { persistence, store } = await start();
  store.dispatch(userLoggedOut());
  await persistence.flush();
  expect(mockDisk).toHaveProperty(['damaged.k19.trophies']);
  expect(mockDisk).not.toHaveProperty(['damaged.k19.user']);
});

test.each<[keyof typeof initial, unknown]>([
  ['user', {}],
  ['user', { currentUserId: 'lo', users: { lo: null } }],
  ['app', null],
  ['app', { state: { current: { votingClosed: 3 }, next: {} } }],
  ['votes', {}],
  ['lineup', { ...initial.lineup, entries: [null] }],
  ['results', []],
  ['pulse', { ...initial.pulse, juryThemes: [null] }],
  ['group', { ...initial.group, groups: {} }],
  ['group', { ...initial.group, groups: [null] }],
  ['locale', 'no JSON'],
])('a stored %s of %j starts from its initial value', async (slice, value) => {
  const tmpUser = { user: { email: 'kept' } };
  mockDisk.k19 = JSON.stringify({ version: 52, tmpUser, [slice]: value });
  expect((await start()).store.getState()).toMatchObject({ tmpUser, [slice]: initial[slice] });
});

async function startWithFailingReads(count: number) {
  jest.useFakeTimers();
  mockFaults.read = count;
  const started = start();
  await jest.advanceTimersByTimeAsync(5000);
  return started;
}

test('a storage that fails for a moment is asked again', async () => {
  const before = await leaveRecord();
  expect((await startWithFailingReads(2)).store.getState().user).toEqual(before.user);
});

test('a record that could not be read stays, and is copied before another viewer takes its place', async () => {
  await leaveRecord();
  const disk = { ...mockDisk };
  const { store, persistence } = await startWithFailingReads(Infinity);
  store.dispatch(setPushToken('new'));
  await persistence.flush();
  mockFaults.read = 0;
  await persistence.flush();
  expect(mockDisk).toEqual(disk);

  store.dispatch(userLoggedIn({ userId: 'otto' }));
  await persistence.flush();
  expect(mockDisk['damaged.k19.user']).toEqual(disk['k19.user']);
  expect((await start()).store.getState().user.currentUserId).toBe('otto');
});

test('a renewed pair is on the device before anybody can see it', async () => {
  await leaveRecord();
  const { store, persistence } = await start();
  const onDevice: string[] = [];
  store.subscribe(() => {
    onDevice.push(new TextDecoder().decode(mockTurn(mockDisk['k19.user'] as Uint8Array)));
  });
  const pair = { userId: 'lo', oldRefreshToken: 'old', accessToken: 'a', refreshToken: 'renewed' };
  await persistence.dispatchKept(setNewTokens(pair));
  expect(onDevice).toEqual([expect.stringContaining('renewed')]);
  expect(store.getState().user.users.lo.refreshToken).toBe('renewed');
});
