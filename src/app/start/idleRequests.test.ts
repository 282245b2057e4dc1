import { signIn, startFakeServices, type Answer } from '../testing/fakeServices';
import { heldBack, pass } from '../testing/waiting';
import { updateUserKvintoTerms, userLoggedOut } from '@/backend/user/userEvents';
import { build } from '@/core/settings/build';
import { globalStore } from '@/core/store/globalStore';
import { makeIdleRequests } from './idleRequests';

const HOUR = 60 * 60_000;

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  // A test may end while `askForTerms` waits for the viewer's answer. Signing out ends that, or it
  // would go on in the next test.
  globalStore.dispatch(userLoggedOut());
  jest.useRealTimers();
});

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

test.each([
  [2, undefined],
  [1, 'terms'],
])('once a late login says that terms %d were accepted, it asks for %s', async (version, type) => {
  const { answer, release } = heldBack<Answer>();
  startFakeServices(({ url }) => (url.endsWith('/terms/status') ? answer : {}));
  signIn('lo', { termsKvintoVersion: 1 });
  void globalStore.dispatch(makeIdleRequests());
  await pass(1000);
  globalStore.dispatch(updateUserKvintoTerms('lo', version));
  release({});
  await pass(1000);
  expect(globalStore.getState().life.prompt?.type).toBe(type);
});

const tree = { info: { name: 'Kvintora' }, children: {} };

/** How often the app asks for the trophies in its second hour, if it always gets `answer`. */
async function callsInAnHour(answer: Answer): Promise<number> {
  let given = answer;
  const sent = startFakeServices(({ url }) => (url.includes('/achievements/') ? given : {}));
  const calls = () => sent.filter(({ url }) => url.includes('/achievements/')).length;
  signIn('lo', { birthYear: 1990 });
  void globalStore.dispatch(makeIdleRequests());
  await pass(HOUR);
  const before = calls();
  await pass(HOUR);
  const count = calls() - before;
  given = { body: tree };
  await pass(HOUR);
  expect(globalStore.getState().trophies.users.lo).toBeDefined();
  return count;
}

test('whoever has no trophies is asked about ever more seldom, but gets them in the end', async () => {
  // This counts the calls of two steps of `makeIdleRequests`: one reads the catalogue, the other
  // the viewer's own trophies.
  expect(await callsInAnHour({ body: {} })).toBeLessThan(8);
});

test('a service that fails is asked again soon', async () => {
  expect(await callsInAnHour({ status: 500 })).toBeGreaterThan(30);
});
