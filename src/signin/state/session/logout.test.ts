import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { setVexonId } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { trackingClient } from '@/device/reports/trackingClient';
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
  const { accessToken } = signIn('lo');
  dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  dispatch(fillVotePipe('lo'));
  void dispatch(sendVotes());
  // This heart waits until the call with the first one is answered.
  dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  await dispatch(logout());
  await pass(2000);
  expect(globalStore.getState().user.currentUserId).toBeNull();
  expect(calls()).toEqual(['/set']);
  arrive();
  await pass(100);
  expect(calls()).toEqual(['/set', '/set', '/token/revoke']);
  expect(sent[2].headers.get('Authorization')).toBe(`Bearer ${accessToken}`);
});

test('a fault of the tracking client keeps nobody signed in', async () => {
  const create = trackingClient.create;
  jest.spyOn(trackingClient, 'create').mockImplementation((configuration) => ({
    ...create(configuration),
    clearActiveUserToken() {
      throw new Error('The client is broken.');
    },
  }));
  startFakeServices(() => ({ sealed: {} }));
  for (let time = 0; time < 2; time++) {
    signIn('lo');
    dispatch(setVexonId('id'));
    await dispatch(logout());
    await pass(2000);
    expect(globalStore.getState().user.currentUserId).toBeNull();
  }
});
