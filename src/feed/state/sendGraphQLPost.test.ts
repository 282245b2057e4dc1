/*
 * Checks that a post survives a failed call without doubling, that it is given up after repeated
 * refusals, and that a child's post waits for a guardian. Each test starts fake services, signs a
 * viewer in, sends, and then judges by the calls collected in `sent`.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { BrokenLine } from '@/app/testing/phone/calls';
import { currentUser } from '@/backend/user/currentUser';
import { globalStore } from '@/core/store/globalStore';
import { sendGraphQLPost } from './sendGraphQLPost';

// The pauses between tries run on fake time. These three stay real, so that pending promises can
// go on while the clock stands still.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] }));
afterEach(() => jest.useRealTimers());

test.each([
  ['hangs up before the work', new BrokenLine(), false],
  ['hangs up after the work', new BrokenLine(), true],
  ['fails before the work', { status: 500 }, false],
  ['fails after the work', { status: 504 }, true],
])('a post whose call %s is in the feed once', async (_, failure, isTaken) => {
  // Another user's post with the same type and content. It mustn't be taken for the viewer's own.
  const held: object[] = [{ userId: 'vera', type: 'VOTE', content: '301' }];
  const sent = startFakeServices(({ body }) => {
    const { input } = (body as { variables: { input?: object } }).variables;
    // `sent` already includes the current call. The first post is kept only if `isTaken`, any
    // later one always, so a needless second sending would make three.
    if (input && (sent.length > 1 || isTaken)) held.push(input);
    if (sent.length === 1) return failure;
    // The second call, which looks for the post in the feed, fails too.
    if (sent.length === 2) return { status: 500 };
    const items = held.map((post, id) => ({ userPost: { ...post, id, createdAt: 1 } }));
    return { body: { data: { FEEDgetUserFeed: { posts: { items } } } } };
  });
  signIn('lo', { birthYear: 1990 });
  // Not awaited yet: the pauses end only when the clock is moved below.
  const sending = sendGraphQLPost(currentUser(globalStore.getState())!, 'VOTE', '301');
  await jest.advanceTimersByTimeAsync(60_000);
  expect([await sending, held.length]).toEqual([true, 2]);
});

test('a post that the service refuses again is given up', async () => {
  const sent = startFakeServices(({ body }) => {
    const isPost = JSON.stringify(body).includes('"input"');
    if (isPost) return { body: { errors: [{ errorType: 'Unforeseen' }] } };
    return { body: { data: { FEEDgetUserFeed: { posts: { items: [] } } } } };
  });
  signIn('lo', { birthYear: 1990 });
  const sending = sendGraphQLPost(currentUser(globalStore.getState())!, 'VOTE', '301');
  await jest.advanceTimersByTimeAsync(10 * 60_000);
  expect(await sending).toBeUndefined();
  // Counts posts alone, as `sent` also has the look at the feed between them. The second refusal
  // reaches `MOST_REFUSALS` and ends the tries.
  expect(sent.filter(({ body }) => JSON.stringify(body).includes('"input"'))).toHaveLength(2);
});

test('nothing is told of a child, until a guardian agrees', async () => {
  const sent = startFakeServices(() => ({ body: { data: {} } }));
  const birthYear = new Date().getFullYear() - 11;
  // `sent` isn't emptied between the rounds, so 'pending' must come first: 0 calls, then 1.
  for (const state of ['pending', 'approved'] as const) {
    signIn('milo', { birthYear, guardianStatus: { state } });
    await sendGraphQLPost(currentUser(globalStore.getState())!, 'CHECKIN', '{}');
    expect(sent).toHaveLength(state === 'approved' ? 1 : 0);
  }
});
