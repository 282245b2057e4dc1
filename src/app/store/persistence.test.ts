import { userLoggedIn } from '@/backend/user/userEvents';
import { setPushToken } from '@/core/contest/appActions';
import { showPrompt } from '@/core/life/lifeActions';
import { CLEAN_UP } from '@/core/store/actions';
import { storeOf } from '@/core/store/globalStore';
import type { StoredValue } from '@/device/storage/storage.types';
import { restorable, startPersistence } from './persistence';
import { rootReducer } from './rootReducer';

const mockDisk: Record<string, StoredValue> = {};
const mockWrites: string[][] = [];

jest.mock('@/device/storage/storage', () => ({
  storage: {
    read: async (prefix: string) =>
      Object.fromEntries(Object.entries(mockDisk).filter(([key]) => key.startsWith(prefix))),
    write: async (changes: Record<string, StoredValue | null>) => {
      mockWrites.push(Object.keys(changes));
      for (const [key, value] of Object.entries(changes)) {
        if (value === null) delete mockDisk[key];
        else mockDisk[key] = value;
      }
    },
  },
}));

// Turned bits are as good as encrypted for what is looked at here.
const mockTurn = (bytes: Uint8Array) => bytes.map((byte) => byte ^ 255);
jest.mock('@/device/storage/vault', () => ({
  vault: {
    seal: async (text: string) => mockTurn(new TextEncoder().encode(text)),
    open: async (sealed: Uint8Array) => new TextDecoder().decode(mockTurn(sealed)),
  },
}));

async function start() {
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  await persistence.restored;
  return { store, persistence };
}

const user = { currentUserId: 'lo', users: { lo: { userId: 'lo', accessToken: 'secret-token' } } };

beforeEach(() => {
  Object.keys(mockDisk).forEach((key) => delete mockDisk[key]);
  mockWrites.length = 0;
});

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

test.each(['k19', 'k19.user'])(
  'damaged at %s, a record is kept aside and the app starts',
  async (key) => {
    const first = await start();
    first.store.dispatch(userLoggedIn(user.users.lo));
    await first.persistence.flush();
    mockDisk[key] = 'damaged';

    const { store, persistence } = await start();
    expect(store.getState().user.currentUserId).toBeNull();
    store.dispatch(setPushToken('a'));
    await persistence.flush();
    expect(mockDisk[`damaged.${key}`]).toBe('damaged');
    expect((await start()).store.getState().app.pushToken).toBe('a');
  },
);
