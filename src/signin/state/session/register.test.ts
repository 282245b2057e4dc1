/*
 * Registers a newcomer who so far exists only in `tmpUser`, against faked services. The tests
 * follow the birth year from `register` to the profile service and into the stored user, and check
 * what the answers to the registration and to the login add. Each test stores the newcomer first,
 * because the calls take the user from there.
 */
import { startFakeServices } from '@/app/testing/fakeServices';
import { until } from '@/app/testing/waiting';
import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { currentYear } from '@/core/calendar';
import { globalStore } from '@/core/store/globalStore';
import { updateUser } from '../tmpUserActions';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { register } from './register';

const { dispatch, getState } = globalStore;
const newcomer = { userId: 'lo', accessToken: 'a', refreshToken: 'r' };

test('a mistyped year can be corrected until the contest has taken it', async () => {
  // The first registration fails and the second succeeds, so 2020 must never reach the profile
  // service and 1990 must reach it exactly once.
  const answers = [new TypeError('Failed to fetch'), { sealed: { jury: 4 } }];
  const sent = startFakeServices(({ url }) =>
    url.endsWith('/register') ? answers.shift()! : { body: '' },
  );
  dispatch(updateUser(newcomer));
  await dispatch(register(2020)).catch(() => {});
  await dispatch(register(1990));
  const years = sent.filter(({ url }) => url.endsWith('/users/me/profile'));
  expect(years.map(({ body }) => body)).toEqual([{ birthYear: 1990 }]);
  expect([currentUser(getState())?.birthYear, isMinor(currentUser(getState()))]).toEqual([
    1990,
    false,
  ]);
});

test('a profile that doesn’t name its owner still tells their age', async () => {
  startFakeServices(() => ({ body: { birthYear: 1990 } }));
  dispatch(updateUser(newcomer));
  expect(await dispatch(requestPalvoProfile())).toMatchObject({ userId: 'lo', birthYear: 1990 });
});

// Just one of the two answers carries the time and the jury number, so each case shows that this
// source alone is enough.
test.each([
  ['the registration', { ts: 1000, jury: 4 }, {}],
  ['the login after one that tells little', {}, { ts: 1000, jury: 4 }],
])('a newcomer’s clock is set by %s, and the intro waits for them', async (_, answer, login) => {
  startFakeServices(({ url }) => {
    if (url.endsWith('/register')) return { sealed: answer };
    return url.endsWith('/login') ? { sealed: login } : { body: '' };
  });
  dispatch(updateUser(newcomer));
  await dispatch(register(currentYear() - 30));
  expect(currentUser(getState())).toMatchObject({ jury: 4, hasSeenIntro: false });
  // `tsDiff` is how far the device's clock is ahead of the server's. With a `ts` of 1000, the
  // server's time starts at about 1000 and runs on from there, so the limit of 60,000 leaves room
  // for a slow test. While the clock isn't set, the result is far above it.
  const serverTime = () => Date.now() - getState().app.tsDiff;
  await until(() => serverTime() < 60_000);
  expect(serverTime()).toBeGreaterThanOrEqual(1000);
  expect(currentUser(getState())).toMatchObject({ jury: 4, hasSeenIntro: false });
});
