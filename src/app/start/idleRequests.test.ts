import { signIn, startFakeServices } from '../testing/fakeServices';
import { pass } from '../testing/waiting';
import { build } from '@/core/settings/build';
import { globalStore } from '@/core/store/globalStore';
import { makeIdleRequests } from './idleRequests';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what one service has failed to give doesn’t wait until another speaks again', async () => {
  const sent = startFakeServices(({ url }) =>
    url === build.graphqlAddress ? new Promise(() => {}) : new Error('Connection reset'),
  );
  signIn();
  void globalStore.dispatch(makeIdleRequests());
  await pass(60_000);
  const terms = sent.filter(({ url }) => url.includes('terms'));
  expect(terms.length).toBeGreaterThan(3);
});
