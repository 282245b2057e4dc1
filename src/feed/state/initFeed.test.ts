import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { initFeed } from './feedActions';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a new feed gets the posts of accepted friends, once they could be read', async () => {
  let isDown = true;
  const friends = ['FRIENDS', 'REQUEST_SENT'].map((state) => ({ userId: state, state }));
  const sent = startFakeServices(({ url, body }) => {
    if (url.endsWith('/me/friends')) return isDown ? { status: 500 } : { body: { friends } };
    if (url.includes('graphql')) return { body: { data: {} } };
    return { sealed: (body as { ids?: string[] }).ids?.map((userId) => ({ userId })) ?? {} };
  });
  const told = () =>
    sent
      .map(({ body }) => body as { query?: string; variables?: { input?: object } } | undefined)
      .filter((operation) => operation?.query?.includes('CreateFriends'))
      .map((operation) => operation?.variables?.input);
  await initFeed({ userId: 'lo', ...signIn('lo') });
  await pass(1000);
  expect(told()).toEqual([]);
  isDown = false;
  await pass(60_000);
  expect(told()).toEqual([{ friends: ['FRIENDS'] }]);
});

test('a device that may not read the friends asks ever more seldom', async () => {
  const refusal = { status: 403, body: { type: 'UDID_MISMATCH' } };
  const friends = [{ userId: 'vera', state: 'FRIENDS' }];
  const sent = startFakeServices(({ url }) => {
    if (url.includes('graphql')) return { body: { data: {} } };
    return url.endsWith('/me/friends') ? { body: { friends } } : refusal;
  });
  const calls = () => sent.filter(({ url }) => url.endsWith('/me/friends')).length;
  await initFeed({ userId: 'lo', ...signIn('lo') });
  await pass(60 * 60_000);
  const before = calls();
  await pass(60 * 60_000);
  expect([before > 3, calls() - before < 4]).toEqual([true, true]);
});
