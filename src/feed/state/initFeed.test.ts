/*
 * Runs the real feed actions against fake services and fake time, to check that the service learns
 * the viewer's friends exactly when it should. The tests count the requests that were sent, since
 * the tries go on in the background after `initFeed` has resolved.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { pass } from '@/app/testing/waiting';
import { initFeed, prefetchFeed } from './feedActions';

// The tries rest between two attempts, so the tests move the clock instead of waiting for an hour.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a new feed gets the posts of accepted friends, once they could be read', async () => {
  let isDown = true;
  // Each friend's id is its state, so the expected input shows directly that only the accepted one
  // was sent.
  const friends = ['FRIENDS', 'REQUEST_SENT'].map((state) => ({ userId: state, state }));
  const sent = startFakeServices(({ url, body }) => {
    if (url.endsWith('/me/friends')) return isDown ? { status: 500 } : { body: { friends } };
    if (url.includes('graphql')) return { body: { data: {} } };
    // Any other request gets a record for each id it asked for, or an empty object if it named
    // none.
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
  // The list of friends can be read, but the requests after it are refused. This refusal must not
  // end the tries.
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
  // More than three attempts in the first hour and at most three in the second show that the rests
  // grow.
  expect([before > 3, calls() - before < 4]).toEqual([true, true]);
});

test('an app that was closed before the friends were read tells them at its next start', async () => {
  const isDown = { status: 500 };
  // The answer has a feed, so the next start doesn't create one. Only the remembered change makes
  // it tell the friends.
  const feed = { FEEDgetUserFeed: { posts: { items: [] } } };
  startFakeServices(({ url }) => (url.includes('graphql') ? { body: { data: feed } } : isDown));
  await initFeed({ userId: 'otto', ...signIn('otto') });
  // Taken before the other sign-in, and handed to the new store below as what the device
  // remembered.
  const { unfinished } = globalStore.getState();
  // Another sign-in ends the tries for Otto, as closing the app would.
  signIn('lo');
  // Gives the resting loop time to wake, notice the sign-out and remove Otto from `telling`.
  // Otherwise the next start would return at once.
  await pass(5000);

  const friends = [{ userId: 'vera', state: 'FRIENDS' }];
  const sent = startFakeServices(
    ({ url }) => {
      if (url.includes('graphql')) return { body: { data: feed } };
      return url.endsWith('/me/friends') ? { body: { friends } } : { sealed: [{ userId: 'vera' }] };
    },
    { unfinished },
  );
  const tells = () => sent.filter(({ body }) => JSON.stringify(body)?.includes('CreateFriends'));
  const start = async () => prefetchFeed({ userId: 'otto', ...signIn('otto') });
  await start();
  await pass(5000);
  expect(tells()).toHaveLength(1);
  await start();
  await pass(5000);
  // The first start confirmed the change, so the second has nothing left to tell.
  expect(tells()).toHaveLength(1);
});
