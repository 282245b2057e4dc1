import { expect, test } from '../support/app';
import { isKept } from '../support/isKept';

const SLICES =
  'app user tmpUser avatar friends lineup results life votes predictions notice trophies ' +
  'rezeduzi3 palvoUsers news locale group expertsChat lrChat quiz pulse';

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
  expect(await page.evaluate(() => window.app.store.getState().life.pushPath)).toBe(false);

  const stored = await page.evaluate(async () => {
    const records = await window.app.device.storage.read();
    const texts = Object.values(records).map((value) =>
      typeof value === 'string' ? value : new TextDecoder().decode(value as Uint8Array),
    );
    return texts.join();
  });
  expect(stored).toContain('tmpUser');
  expect(stored).not.toMatch(/token-to-hide|refreshToken/);
});

test('a plain record of an older version is read, a damaged one is kept aside', async ({
  open,
}) => {
  const page = await open();
  const store = async (record: string) => {
    // The running app must have written its last change, or it would write over the record.
    await page.waitForFunction(() => window.app.store.getState().life.appReady);
    await isKept(page);
    await page.evaluate((k19) => window.app.device.storage.write({ k19 }), record);
  };

  await store(JSON.stringify({ tmpUser: { user: { email: 'lo@kvintora.example' } }, version: 52 }));
  await open();
  const email = () => page.evaluate(() => window.app.store.getState().tmpUser.user.email);
  await expect.poll(email).toBe('lo@kvintora.example');

  await store('{"half a rec');
  await open();
  const kept = () => page.evaluate(() => window.app.device.storage.read('damaged.'));
  await expect.poll(kept).toMatchObject({ 'damaged.k19': '{"half a rec' });
  expect(await email()).toBeUndefined();
});

test.describe('the address makes the page start as another device', () => {
  for (const [query, expected] of [
    ['', { os: 'web', isTablet: false, hasNotch: false }],
    ['&os=ios&notch', { os: 'ios', isTablet: false, hasNotch: true }],
    ['&tablet', { os: 'web', isTablet: true, hasNotch: false }],
  ] as const) {
    test(`/?waits=0${query}`, async ({ open }) => {
      const page = await open(`/?waits=0${query}`);
      expect(await page.evaluate(() => window.app.device.facts)).toMatchObject(expected);
    });
  }
});
