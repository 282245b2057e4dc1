/*
 * Checks what the app starts from: the state it has stored, rows that are old or damaged, and the
 * parameters of the address. Each test lets the app start, in two of them more than once, and then
 * reads the store, the storage or the device facts through window.app. What a later start shows
 * must have come out of the storage, since a reload empties the memory.
 */
import { version } from '../../package.json';
import { expect, test } from '../support/app';
import { restartWith } from '../support/restartWith';
import { isReady } from '../support/way';

/**
 * The order counts too, because the keys are compared as one joined text. A slice that is added,
 * removed or moved in the store must be changed here as well.
 */
const SLICES =
  'app season user unfinished tmpUser avatar feed friends lineup results life votes predictions notice trophies ' +
  'rezeduzi3 palvoUsers news locale group chat returnedMessages expertsChat lrChat quiz pulse';

const lo = { userId: 'lo', accessToken: 'token-to-hide', refreshToken: 'second-token-to-hide' };

test('the state outlives a reload, encrypted, without what belongs to the moment', async ({
  open,
}) => {
  const page = await open();
  await expect(page).toHaveTitle('Kvintora');
  expect(await page.evaluate(() => Object.keys(window.app.store.getState()).join(' '))).toBe(
    SLICES,
  );
  await page.evaluate((data) => {
    window.app.store.dispatch({ type: 'updateUser', data });
    window.app.store.dispatch({ type: 'setPushPath', data: '/faq' });
  }, lo);

  await open();
  await expect
    .poll(() => page.evaluate(() => window.app.store.getState().tmpUser.user))
    .toMatchObject(lo);
  // It was '/faq' before the reload, so false shows that this field isn't carried over.
  expect(await page.evaluate(() => window.app.store.getState().life.pushPath)).toBe(false);

  const stored = await page.evaluate(async () => {
    const records = await window.app.device.storage.read();
    // A value may be text or bytes. TextDecoder doesn't throw on bytes that are no valid text but
    // puts in replacement characters, so readable words among them would still be found.
    const texts = Object.values(records).map((value) =>
      typeof value === 'string' ? value : new TextDecoder().decode(value as Uint8Array),
    );
    return texts.join();
  });
  // Proves that the search has a stored user before it. Without this, the next check would also
  // pass on an empty storage.
  expect(stored).toContain('tmpUser');
  expect(stored).not.toMatch(/token-to-hide|refreshToken/);
});

test('a plain record of an older version is read, a damaged row is kept aside', async ({
  open,
}) => {
  const page = await open();
  const startWith = async (rows: Record<string, string>) => {
    await isReady(page);
    await restartWith(page, rows);
    await isReady(page);
    return page.evaluate(() => window.app.store.getState());
  };

  const tmpUser = { user: { email: 'lo@kvintora.example' } };
  const first = await startWith({
    k19: JSON.stringify({ tmpUser, user: {}, app: null, version: 52 }),
  });
  expect(first).toMatchObject({ tmpUser, user: { users: {} } });

  const second = await startWith({ 'k19.tmpUser': '{"half a rec' });
  // Nothing of the damaged row is used. The first step comes from the sign-in sheet, which stores
  // it when it is loaded.
  await expect
    .poll(() => page.evaluate(() => window.app.store.getState().tmpUser))
    .toEqual({ user: { signInProgress: 1 } });
  // One damaged row doesn't cost the others: the device is still known by the same ID.
  expect(second.app.deviceID).toBe(first.app.deviceID);
  const kept = () => page.evaluate(() => window.app.device.storage.read('damaged.k19.tmpUser'));
  await expect.poll(kept).toEqual({ 'damaged.k19.tmpUser': '{"half a rec' });
});

test.describe('the address makes the page start as another device', () => {
  // Each row names just the facts that matter to it, as toMatchObject ignores the rest.
  for (const [query, expected] of [
    ['', { os: 'web', isTablet: false, appVersion: version }],
    ['&os=ios', { os: 'ios', isTablet: false }],
    ['&tablet', { os: 'web', isTablet: true }],
  ] as const) {
    test(`/?waits=0${query}`, async ({ open }) => {
      const page = await open(`/?waits=0${query}`);
      expect(await page.evaluate(() => window.app.device.facts)).toMatchObject(expected);
    });
  }
});
