/*
 * Signs a viewer out with faked services and fake timers, and checks what is still sent, in which
 * order, and how long it takes. `logout` resolves before the viewer is signed out, so the tests
 * wait for `isSignedOut` themselves. The cases cover hearts that are still on their way, a
 * tracking client that throws, a prediction that waits for its next try, and an app that is put
 * away meanwhile.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { changeLife } from '@/app/testing/phone/life';
import { heldBack, pass, until } from '@/app/testing/waiting';
import { setPushToken } from '@/core/contest/appActions';
import { connectionState, setVexonId } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { trackingClient } from '@/device/reports/trackingClient';
import { saveLocalPrediction } from '@/predictions/state/saveLocalPrediction';
import { CHANGES } from '@/predictions/state/slice';
import { heatState, PICKS } from '@/predictions/state/testHeat';
import { sendVotes } from '@/voting/state/sending/sendVotes';
import { fillVotePipe, registerVote } from '@/voting/state/voteActions';
import { logout } from './logout';

const { dispatch, getState } = globalStore;
const isSignedOut = () => getState().user.currentUserId === null;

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
  await until(isSignedOut);
  // The viewer is signed out here although the first heart has no answer yet. The token isn't
  // revoked, because `votesSent` still waits for the pipe to empty.
  expect(calls()).toEqual(['/set']);
  arrive();
  await pass(100);
  expect(calls()).toEqual(['/set', '/set', '/token/revoke']);
  // The store has no current user any more, so the token comes from the record that `logout` read
  // before it began.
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
  // The second round shows that the first one has reset `isLeaving`. Otherwise `logout` would
  // return at once and the viewer would stay signed in.
  for (let time = 0; time < 2; time++) {
    signIn('lo');
    // Needed in each round: without an id, `stopTracking` returns before it reaches the broken
    // client, and signing out sets the id to false.
    dispatch(setVexonId('id'));
    await dispatch(logout());
    await until(isSignedOut);
  }
});

const BUSY = { status: 503 };
const REFUSED = { status: 400, body: { type: 'UDID_MISMATCH' } };
const SILENCE = new Promise<never>(() => {});

test.each([
  ['is taken now', { sealed: {} }, true, { isTried: true, seconds: 0, isLeft: false }],
  ['fails once more', BUSY, true, { isTried: true, seconds: 0, isLeft: true }],
  ['is refused on this device', REFUSED, true, { isTried: true, seconds: 0, isLeft: true }],
  ['gets no answer', SILENCE, true, { isTried: true, seconds: 5, isLeft: true }],
  ['has no connection', BUSY, false, { isTried: false, seconds: 0, isLeft: true }],
])(
  'a prediction that waits for its next try is sent before the viewer leaves: it %s',
  async (_, answer, isConnected, expected) => {
    let now: typeof answer = BUSY;
    // `now` is read at each call, so the service is busy until the test puts the answer of the
    // case in its place.
    const sent = startFakeServices(
      async ({ url }) => (url.includes('unsubscribe') ? SILENCE : now),
      heatState(),
    );
    const predictions = () => sent.filter(({ url }) => url.startsWith('https://prediction'));
    signIn('lo');
    void dispatch(saveLocalPrediction(3, PICKS));
    // Wait until the pauses between the tries are long.
    await pass(60_000);
    // In the silent case, removing the push token gets no answer either. `leave` starts both calls
    // before it waits for them, so their limits of 5 seconds overlap and the viewer leaves after 5
    // seconds, not 10.
    if (expected.seconds) dispatch(setPushToken('phone'));
    dispatch(connectionState(isConnected));
    // With long pauses between the regular tries, a higher count after this point means that
    // signing out has made a try of its own.
    const before = predictions().length;
    now = answer;
    await dispatch(logout());
    const left = Date.now();
    while (!isSignedOut()) await pass(100);
    expect({
      isTried: predictions().length > before,
      seconds: Math.round((Date.now() - left) / 1000),
      isLeft: !!getState().unfinished.waiting.lo?.[CHANGES]?.length,
    }).toEqual(expected);
  },
);

test('whoever puts the app away while it sends a last prediction is signed out at once', async () => {
  startFakeServices(() => SILENCE, heatState());
  signIn('lo');
  void dispatch(saveLocalPrediction(3, PICKS));
  await dispatch(logout());
  await pass(100);
  // The prediction gets no answer, so `leave` is still waiting for it. Leaving the front ends that
  // wait before its 5 seconds are over.
  expect(isSignedOut()).toBe(false);
  changeLife('background');
  await until(isSignedOut);
  changeLife('active');
});
