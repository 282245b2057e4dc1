import { changeLife, playedLife } from '@/app/testing/phone/life';
import { reportNetwork } from '@/app/testing/phone/network';
import { isAndroid } from '@/app/testing/phone/phone';
import { pass } from '@/app/testing/waiting';
import { Failure } from '../values/failures';
import { onReconnection } from './reconnections';
import { keepAsking } from './tries';

let asked = 0;
let stop: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  asked = 0;
});
afterEach(() => {
  stop();
  playedLife.tasks.clear();
  jest.useRealTimers();
});

/** Asks a service that is down, again and again, with ever longer pauses. */
function start() {
  const ask = () => Promise.reject(new Failure({ status: 503, meaning: (asked++, 'later') }));
  stop = keepAsking(ask, () => {});
}

const lookAtNotifications = () => (changeLife('inactive'), changeLife('active'));

test('no report of a connection that was there all the time ends a pause', async () => {
  start();
  for (let second = 0; second < 60; second++) {
    reportNetwork(true);
    if (!isAndroid()) lookAtNotifications();
    await pass(1000);
  }
  expect([6, 7, 8]).toContain(asked);
});

test.each([
  ['the connection', () => (reportNetwork(false), reportNetwork(false)), () => reportNetwork(true)],
  ['the app', () => changeLife('background'), () => changeLife('active')],
])('a pause ends when %s is back', async (_what, leave, comeBack) => {
  start();
  await pass(300_000);
  const before = asked;
  leave();
  expect(asked).toBe(before);
  comeBack();
  expect(asked).toBe(before + 1);
});

test('the open page loads again soon after a while in a pocket, at most once a minute', async () => {
  jest.spyOn(Math, 'random').mockReturnValue(0.5);
  start();
  let loads = 0;
  const end = onReconnection(() => (loads += 1));
  const looksAgain = () => (changeLife('background'), changeLife('active'));
  await pass(60_000);
  looksAgain();
  // Many people may come back in the same second, so each phone waits for a random moment.
  expect(loads).toBe(0);
  await pass(2000);
  expect(loads).toBe(1);
  for (let look = 0; look < 19; look += 1) {
    looksAgain();
    await pass(3000);
  }
  expect(loads).toBe(1);
  looksAgain();
  // If the viewer leaves again before the page has loaded, it loads at the next return.
  changeLife('background');
  await pass(5000);
  expect(loads).toBe(1);
  changeLife('active');
  await pass(2000);
  expect(loads).toBe(2);
  end();
  jest.restoreAllMocks();
});

if (isAndroid())
  test('an Android app that a push message wakes in the background asks for nothing', async () => {
    start();
    changeLife('background');
    // While the app handles a push message, Android lets its timers run. Even then, the app must
    // not call the service.
    playedLife.tasks.add(1);
    const before = asked;
    await pass(300_000);
    reportNetwork(false);
    reportNetwork(true);
    expect(asked).toBe(before);
    changeLife('active');
    expect(asked).toBe(before + 1);
  });
