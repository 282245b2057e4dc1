import 'react-native-gesture-handler/jestSetup';

import { render } from '@testing-library/react-native/pure';

import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { backgroundLogin } from '@/signin/state/session/backgroundLogin';
import { registerVote } from '@/voting/state/voteActions';
import { AppRouter } from '../AppRouter';
import { SignedInApp } from '../SignedInApp';
import { getStaticData } from '../start/startup';
import { evening, letPass, prepareEvenings, takePhone } from '../testing/evening';
import { changeLife, playedLife } from '../testing/phone/life';

/*
 * The whole app on Lo's phone, mostly while services fail for a long time.
 */

// Real encryption would take longer than everything else, so equal texts are encrypted only once.
jest.mock('@/backend/http/envelope', () => {
  const real = jest.requireActual('@/backend/http/envelope');
  const once = <Result,>(make: (text: string) => Result) => {
    const made = new Map<string, Result>();
    return (text: string) => made.get(text) ?? made.set(text, make(text)).get(text);
  };
  const encrypt = once((text) => real.encrypt(JSON.parse(text)));
  const decrypt = once(real.decrypt);
  return { ...real, decrypt, encrypt: (value: object) => encrypt(JSON.stringify(value)) };
});

const MINUTE = 60_000;
const SONGS = 12;
const GROUP = '/groups/soffan';

const MOST_IN_A_MINUTE = 12;
/** The last ten minutes of the hour may have a few more calls than the first ten, by chance. */
const MORE_BY_CHANCE = 1.2;

/**
 * Calls that needn't come soon after the outage: the app looks for cards from friends only every
 * three minutes.
 */
const BESIDE = /checktrade/;

// A test here plays a whole hour. On a busy machine that takes more than a minute.
jest.setTimeout(300_000);

const sum = (counts: number[]) => counts.reduce((before, count) => before + count, 0);

const { dispatch, getState } = globalStore;

/** Calls without an answer. When the service is back, it has forgotten them, and they fail. */
let hanging: ((reason: Error) => void)[] = [];
const hang = () => new Promise<Response>((_, reject) => hanging.push(reject));
const refuse = () => Promise.reject(new TypeError('Failed to fetch'));

let end: () => void;
beforeAll(async () => {
  changeLife('background');
  end = await prepareEvenings();
  changeLife('active');
});
afterAll(() => end());

async function open(path: string) {
  void getHistory().navigate?.(path);
  await letPass(5);
}

/** Lo's phone after a start without trouble. Returns a function that closes the app. */
async function begin() {
  await takePhone();
  void dispatch(getStaticData()).then(() => dispatch(backgroundLogin()));
  await letPass(15);
  const view = render(
    <StoreProvider>
      <AppRouter>
        <SignedInApp />
      </AppRouter>
    </StoreProvider>,
  );
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  await letPass(15);
  await open('/faq');
  return () => view.unmount();
}

/** Lo first votes as fast as one can, later now and then. */
async function vote(minutes: number) {
  for (let minute = 0, heart = 0; minute < minutes; minute++) {
    const pause = minute < 5 ? 5 : 60;
    for (let second = 0; second < 60; second += pause) {
      dispatch(registerVote(301 + (heart++ % SONGS), 'lo', 3, 1, 'v'));
      await letPass(pause, 1000);
    }
  }
}

const failed = () => evening.calls.filter(({ isTaken }) => !isTaken);

/**
 * Lets these services fail for an hour, then lets them work again. Returns what the app did wrong.
 */
async function faultsOf(services: string, answer: () => Promise<Response>) {
  evening.answer = answer;
  const close = await begin();
  evening.calls = [];
  evening.isDown = (place) => services.split(' ').includes(place.split(/[/ ]/)[1]);
  const begun = Date.now();
  await open('/feed');
  await open(GROUP);
  await vote(60);

  /** How many of these calls there were in each minute. */
  const minutesOf = (calls: typeof evening.calls) =>
    Array.from({ length: 60 }, (_, minute) => {
      const from = begun + minute * MINUTE;
      return calls.filter(({ at }) => from <= at && at < from + MINUTE).length;
    });
  const all = minutesOf(failed());
  const places = [...new Set(failed().map(({ place }) => place))];
  const faults = places
    .map((place) => ({
      place,
      minutes: minutesOf(failed().filter((call) => call.place === place)),
    }))
    .filter(({ minutes }) => Math.max(...minutes.slice(1)) > MOST_IN_A_MINUTE)
    .map(({ place, minutes }) => `${place} is called too often: ${minutes}`);
  if (sum(all.slice(-10)) > MORE_BY_CHANCE * sum(all.slice(0, 10)))
    faults.push(`ever more calls: ${all}`);

  const wanted = failed().filter(
    ({ at, place }) => at > Date.now() - 2 * MINUTE && !BESIDE.test(place),
  );
  evening.calls = [];
  evening.isDown = () => false;
  hanging.forEach((fail) => fail(new TypeError('Connection reset')));
  hanging = [];
  await letPass(30);
  const asked = evening.calls.map(({ place }) => place);
  for (const place of new Set(wanted.map((call) => call.place)))
    if (!asked.includes(place)) faults.push(`${place} is missing`);
  const { votePipe, voteQueue } = getState().votes;
  if (votePipe.lo?.length || voteQueue.lo?.length) faults.push('hearts are left');
  close();
  // Let the app's pauses after failures end before the next test.
  await letPass(60, 1000);
  return faults;
}

/**
 * The services in one line fail together. `palvo` and `friends` mustn't: the app calls
 * `/friends/get` only after an answer of `palvo`, and wouldn't call it while both fail.
 */
const SERVICES = [
  'graphql cards',
  'palvo vote groups',
  'friends static account login tavo i18n quiz cardfiles prediction',
];

const WAYS = [
  { way: 'refuse connections', answer: refuse },
  { way: 'are silent', answer: hang },
];

test.each(SERVICES.flatMap((services) => WAYS.map((one) => ({ services, ...one }))))(
  '$services $way',
  async ({ services, answer }) => {
    expect(await faultsOf(services, answer)).toEqual([]);
  },
);

/** Calls that the app always repeats, on every page. */
const POLLED = /static\/state|checktrade/;

test.each([
  ['is busy', '/prediction/get', 503, '/feed', 90],
  ['is refused for good, as on a second device', '/friends/get', 403, GROUP, 0],
])(
  'while one call %s, the open page asks nobody else again',
  async (_, place, status, path, most) => {
    evening.answer = () => new Response('{"type":"UDID_MISMATCH"}', { status });
    evening.isDown = (one) => one === place;
    const close = await begin();
    await open(path);
    await letPass(120, 1000);
    evening.calls = [];
    await letPass(30 * 60, 1000);
    const count = (one: string) => evening.calls.filter((call) => call.place === one).length;
    expect(count(place)).toBeLessThanOrEqual(most);
    // The friends are read every ten minutes, so a few calls are no fault.
    const others = evening.calls.map((call) => call.place).filter((one) => one !== place);
    expect([...new Set(others)].filter((one) => !POLLED.test(one) && count(one) > 4)).toEqual([]);
    close();
    await letPass(60, 1000);
  },
);

const asked = () => [
  ...new Set(evening.calls.map(({ place }) => place).filter((place) => !POLLED.test(place))),
];

test('back from a pocket, each page asks again for what it asked when it was opened', async () => {
  const close = await begin();
  const lacking: string[] = [];
  const pages = {
    '/feed': /GlobalFeed|UserFeed|watchparty/,
    '/account/Groups': /GetMember/,
    '/account/Friends': /friends/,
    [GROUP]: /watchparty|GetGroup|GetMember|predtable|groupvotes/,
    '/rezeduzi': /usercardscount|version/,
  };
  for (const [path, news] of Object.entries(pages)) {
    await open('/faq');
    evening.calls = [];
    await open(path);
    const first = asked().filter((place) => news.test(place));
    if (!first.length) lacking.push(`${path} asks nothing`);
    changeLife('background');
    await letPass(70, 5000);
    evening.calls = [];
    changeLife('active');
    await letPass(5, 1000);
    const again = asked();
    lacking.push(...first.filter((place) => !again.includes(place)));
  }
  expect(lacking).toEqual([]);
  close();
});

test('in a pocket, no push message makes an Android app ask for anything', async () => {
  const close = await begin();
  const asking: string[] = [];
  for (const path of ['/feed', GROUP, '/quiz']) {
    await open(path);
    // In the background, Android's timers run only for a while after a push message. This task
    // keeps them running, so that the test sees every call that they would make.
    playedLife.tasks.add(0);
    changeLife('background');
    await letPass(5);
    evening.calls = [];
    await letPass(4 * 60, 1000);
    playedLife.tasks.clear();
    asking.push(...new Set(evening.calls.map(({ place }) => `${path}: ${place}`)));
    changeLife('active');
  }
  expect(asking).toEqual([]);
  close();
});
