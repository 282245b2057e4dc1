/*
 * Drives `openRealtime` with fake sockets, a fake clock and simulated changes of the network and
 * of the app's state, and checks when it connects, starts subscriptions and calls the listener.
 * The setup makes one subscription, so a test begins with one socket that is still connecting. The
 * tests then play the service: they accept the latest socket, hang it up or send frames over it,
 * and let time pass. The number of sockets opened so far shows whether a pause was kept or
 * skipped.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { FakeSocket, lastSocket, started } from '@/app/testing/FakeSocket';
import { changeLife } from '@/app/testing/phone/life';
import { reportNetwork } from '@/app/testing/phone/network';
import { pass } from '@/app/testing/waiting';
import * as v from '@/core/shapes';
import { openRealtime } from './openRealtime';

const listener = { next: jest.fn(), back: jest.fn() };
const count = () => FakeSocket.opened.length;
let close: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  FakeSocket.listen();
  startFakeServices(() => new Error('No renewal is to be had.'));
  const realtime = openRealtime(signIn().accessToken);
  realtime.subscribe('subscription { rank }', {}, listener, v.object({ rank: v.number() }));
  close = realtime.close;
});
afterEach(() => {
  // Ending the subscription also stops watching the network and the app's state. Otherwise this
  // connection would still react to what the next test reports.
  close();
  jest.useRealTimers();
  jest.clearAllMocks();
});

/** For a while, every socket is accepted and then closed. */
async function hangUpFor(time: number) {
  for (let passed = 0; passed < time; passed += 50) {
    if (!lastSocket().isClosed) {
      lastSocket().accept();
      lastSocket().hangUp();
    }
    await pass(50);
  }
}

test('the waits grow until a socket has lived for a while', async () => {
  await hangUpFor(10_000);
  expect(count()).toBeLessThanOrEqual(8);

  while (lastSocket().isClosed) await pass(100);
  lastSocket().accept(300_000);
  // Once a socket is connected, the service allows 300 s of silence. A socket that is still
  // connecting is given up after 15 s.
  for (const [silence, isGivenUp] of [
    [14_900, false],
    [15_000, true],
  ] as const) {
    // A minute of silence is within the 300 s allowed, and longer than the 30 s of `steady`, so
    // the pauses begin short again.
    await pass(60_000);
    lastSocket().hangUp();
    // Steps of 10 ms find the new socket when it is at most 10 ms old. So after another 14,900 ms
    // it is still below the limit of 15,000 ms. Steps of 100 ms could use up that margin.
    while (lastSocket().isClosed) await pass(10);
    const connecting = lastSocket();
    await pass(silence);
    connecting.accept(300_000);
    expect(connecting.isClosed).toBe(isGivenUp);
  }
});

test.each([
  ['connection', () => reportNetwork(false), () => reportNetwork(true)],
  ['foreground', () => changeLife('background'), () => changeLife('active')],
])('when the %s returns, the next try is at once', async (_what, leave, comeBack) => {
  await hangUpFor(60_000);
  // A socket may have opened in the last step. Closing it ensures that a pause is running when the
  // phone comes back.
  lastSocket().hangUp();
  leave();
  const before = count();
  comeBack();
  comeBack();
  expect(count()).toBe(before + 1);
});

test('phones whose sockets are all closed at once come back over ten seconds', async () => {
  const begun = Date.now();
  const waits: number[] = [];
  for (let phone = 0; phone < 20; phone++) {
    const realtime = openRealtime(`of phone ${phone}`);
    realtime.subscribe('subscription { rank }', {}, listener);
    const socket = lastSocket();
    socket.accept();
    socket.hangUp();
    const before = count();
    while (count() === before) await pass(100);
    waits.push(Date.now() - begun);
    realtime.close();
    // Sets the date back, so that the wait of each phone is measured from the same moment.
    jest.setSystemTime(begun);
  }
  expect(Math.max(...waits)).toBeLessThanOrEqual(10_000);
  expect(Math.max(...waits) - Math.min(...waits)).toBeGreaterThan(5000);
});

test('a socket that has died while the timers stood still is replaced when the app is back', async () => {
  lastSocket().accept(300_000);
  // The first return comes 200 s after the last sign of life, within the 300 s allowed, so the
  // socket stays. At the second, over 400 s have passed, and a second socket must be there.
  for (const sockets of [1, 2]) {
    changeLife('background');
    await pass(200_000);
    changeLife('active');
    await pass(100);
    expect(count()).toBe(sockets);
  }
});

test('a socket that an iPhone has ended in the pocket is replaced at once, but no other', async () => {
  lastSocket().accept(300_000);
  changeLife('active');
  await pass(100);
  // This is 100 ms after the return, within `TIME_TO_HEAR`, so the new socket opens without a
  // pause. Connecting also forgets the return, so the next hang-up has to wait as usual.
  lastSocket().hangUp();
  expect(count()).toBe(2);
  lastSocket().hangUp();
  expect(count()).toBe(2);
});

test.each([
  ['that is not about the token', { errorType: 'LimitExceeded' }],
  ['about a token that cannot be renewed just now', { errorType: 'UnauthorizedException' }],
])('an error of the connection %s ends nothing', async (_kind, error) => {
  lastSocket().emit('open');
  lastSocket().say({ type: 'connection_error', payload: { errors: [error] } });
  await pass(10_000);
  lastSocket().accept();
  lastSocket().say({ type: 'start_ack', id: '1' });
  expect([count(), started(lastSocket())]).toEqual([2, 1]);
  // `disconnect` marks a gap even though the subscription was never confirmed, so its first
  // `start_ack` calls `back`.
  expect(listener.back).toHaveBeenCalledTimes(1);
});

test('a socket that opens after it was given up is closed, and disturbs no other', async () => {
  const [slow] = FakeSocket.opened;
  while (count() < 2) await pass(100);
  lastSocket().accept();
  // `tell` writes to the socket in use, not to the one that has just opened. Without the check in
  // `onopen`, this would send a second `connection_init` over the new socket.
  slow.accept();
  expect(slow).toMatchObject({ isClosed: true, sent: [] });
  expect(lastSocket()).toMatchObject({ isClosed: false });
  expect(started(lastSocket())).toBe(1);
});

test('a subscription that fails is started again, ever more slowly, and told when it is back', async () => {
  const socket = lastSocket();
  socket.accept(300_000);
  socket.say({ type: 'start_ack', id: '1' });
  for (let failed = 0, passed = 0; passed < 10_000; passed += 50) {
    // Answers each start with one error, at most one step later. The socket stays open throughout,
    // so `started` counts the restarts of the subscription alone.
    if (started(socket) > failed) {
      failed += 1;
      socket.say({ type: 'error', id: '1', payload: { errors: [{ errorCode: 500 }] } });
    }
    await pass(50);
  }
  expect([7, 8]).toContain(started(socket));
  expect(listener.back).not.toHaveBeenCalled();
  socket.say({ type: 'start_ack', id: '1' });
  expect(listener.back).toHaveBeenCalledTimes(1);
});

test('frames and events that cannot be read are passed over', () => {
  lastSocket().accept();
  for (const data of ['<html>', 'null', '[]']) lastSocket().emit('message', data);
  for (const rank of ['high', 7]) {
    lastSocket().say({ type: 'data', id: '1', payload: { data: { rank } } });
  }
  expect(listener.next.mock.calls).toEqual([[{ rank: 7 }]]);
});

test('a subscription that is refused with the renewed token too costs no further renewal', async () => {
  let pairs = 0;
  const sent = startFakeServices(() => ({
    body: { accessToken: `new-${++pairs}`, refreshToken: `newer-${pairs}` },
  }));
  const refusal = { errors: [{ errorType: 'UnauthorizedException' }] };
  async function isRefused(token: string, isAcceptedFirst = false) {
    const realtime = openRealtime(token);
    realtime.subscribe('subscription { secrets }', {}, listener);
    const socket = lastSocket();
    socket.accept();
    if (isAcceptedFirst) socket.say({ type: 'start_ack', id: '1' });
    socket.say({ type: 'error', id: '1', payload: refusal });
    await pass(2000);
    const starts = started(socket);
    realtime.close();
    return { renewals: sent.length, starts };
  }
  expect(await isRefused(signIn().accessToken)).toEqual({ renewals: 1, starts: 1 });
  // Without a `start_ack` since the renewal, a refusal brings no new token, and the same
  // subscription is started again after a pause. The acceptance of the socket doesn't count for
  // it. In the next case the `start_ack` comes first, so a second renewal is allowed.
  expect(await isRefused('new-1')).toEqual({ renewals: 1, starts: 2 });
  expect(await isRefused('new-1', true)).toEqual({ renewals: 2, starts: 1 });
});
