import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { currentUser } from '@/backend/user/currentUser';
import { globalStore } from '@/core/store/globalStore';
import { sendGraphQLPost } from './sendGraphQLPost';

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] }));
afterEach(() => jest.useRealTimers());

test.each([
  ['hangs up before the work', new Error('The line is gone.'), false],
  ['hangs up after the work', new Error('The line is gone.'), true],
  ['fails before the work', { status: 500 }, false],
  ['fails after the work', { status: 504 }, true],
])('a post whose call %s is in the feed once', async (_, failure, isTaken) => {
  const held: object[] = [{ userId: 'vera', type: 'VOTE', content: '301' }];
  const sent = startFakeServices(({ body }) => {
    const { input } = (body as { variables: { input?: object } }).variables;
    if (input && (sent.length > 1 || isTaken)) held.push(input);
    if (sent.length === 1) return failure;
    // The feed can't be read at first either.
    if (sent.length === 2) return { status: 500 };
    const items = held.map((post, id) => ({ userPost: { ...post, id, createdAt: 1 } }));
    return { body: { data: { FEEDgetUserFeed: { posts: { items } } } } };
  });
  signIn('lo');
  const sending = sendGraphQLPost(currentUser(globalStore.getState())!, 'VOTE', '301');
  await jest.advanceTimersByTimeAsync(60_000);
  expect([await sending, held.length]).toEqual([true, 2]);
});
