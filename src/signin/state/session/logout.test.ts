import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { sendVotes } from '@/voting/state/sending/sendVotes';
import { fillVotePipe, registerVote } from '@/voting/state/voteActions';
import { logout } from './logout';

const { dispatch } = globalStore;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the token ends only after the last hearts have left', async () => {
  const { answer: held, release: arrive } = heldBack();
  const sent = startFakeServices(async ({ url }) => {
    if (url.startsWith('https://vote')) await held;
    return { sealed: {} };
  });
  const calls = () => sent.map(({ url }) => url.replace(/.*example/, ''));
  signIn('lo');
  dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  dispatch(fillVotePipe('lo'));
  void dispatch(sendVotes());
  // This one waits until the call before it is answered.
  dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  await dispatch(logout());
  await pass(2000);
  expect(globalStore.getState().user.currentUserId).toBeNull();
  expect(calls()).toEqual(['/set']);
  arrive();
  await pass(100);
  expect(calls()).toEqual(['/set', '/set', '/token/revoke']);
});
