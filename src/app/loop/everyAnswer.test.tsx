import '../walk/standIns';

import { render } from '@testing-library/react-native';

import { handDown } from '@/backend/handedDown';
import { currentUser } from '@/backend/user/currentUser';
import { userLoggedIn } from '@/backend/user/userEvents';
import { getVersions } from '@/cards/state/getCatalogue';
import { getUserCardsCount } from '@/cards/state/getCollection';
import { onReconnection } from '@/core/life/reconnections';
import type { Thunk } from '@/core/store/actions';
import { createGlobalStore, globalStore, storeOf } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { Prompt } from '@/frame/prompt/Prompt';
import { membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { getGlobalFeed, getUserFeed } from '@/feed/state/feedActions';
import { getFriends } from '@/friends/state/getFriends';
import { getMember } from '@/groups/state/groupActions';
import {
  getFriendsPredictions,
  getPredictionScoreboard,
  getUserPrediction,
} from '@/predictions/state/fetchPredictions';
import { getCategories, getGames } from '@/quiz/state/quizActions';
import { getUserAchievements } from '@/rewards/state/achievements';
import { getUserAvatar } from '@/rewards/state/avatar/avatarActions';
import { checkJuryGroupLock } from '@/settings/state/userActions';
import { backgroundLogin } from '@/signin/state/session/backgroundLogin';
import { logout } from '@/signin/state/session/logout';
import { revalidateTerms } from '@/signin/state/terms/revalidateTerms';
import { registerVote } from '@/voting/state/voteActions';
import { makeIdleRequests } from '../start/idleRequests';
import { getStaticData } from '../start/startup';
import { rootReducer } from '../store/rootReducer';
import { connectToBackend, isAsking } from '../walk/phone';
import { startMainLoop } from './mainLoop';

/*
 * A whole evening over the real store and the local backend, in which one service after the other
 * gives every wrong answer. The clock is the test's own.
 */

const { dispatch, getState } = globalStore;

/** What each kind of service says. GraphQL has its errors in a list. */
const ANSWERS: Record<string, (isGraphql: boolean) => { status: number; body: string }> = {
  'status 429': () => ({ status: 429, body: '' }),
  'status 503': () => ({ status: 503, body: '<html>' }),
  'status 401': (isGraphql) => coded(401, isGraphql ? 'UnauthorizedException' : '', isGraphql),
  'another device': (isGraphql) => coded(403, 'UDID_MISMATCH', isGraphql),
  'status 500': () => ({ status: 500, body: '' }),
  'an unknown code': (isGraphql) => coded(400, 'NEVER_SEEN', isGraphql),
};
const coded = (status: number, type: string, isGraphql: boolean) => ({
  status,
  body: JSON.stringify(isGraphql ? { errors: [{ errorType: type }] } : { type }),
});

interface Call {
  place: string;
  at: number;
  isTaken: boolean;
}
let calls: Call[] = [];
let isDown = (_place: string) => false;
let answer = ANSWERS['status 503'];

/** The path, and what is asked for there. */
function placeOf(url: string, body: unknown): string {
  const { pathname } = new URL(url);
  const { query } = membersOf(fromJson(body));
  return pathname + (query ? ` ${/\w+ (\w+)/.exec(String(query))?.[1]}` : '');
}

/** The backend's own, by place. */
const answers = new Map<string, string>();

const nextTurn = () => new Promise((resolve) => setImmediate(resolve));

/** Moves the clock. The backend needs no time. */
async function pass(seconds: number) {
  for (let step = 0; step < seconds * 4; step++) {
    await jest.advanceTimersByTimeAsync(250);
    while (isAsking()) await nextTurn();
    await nextTurn();
  }
}

/** What the open screens load. They load it again when they are told. */
const screens: (() => Thunk<Promise<unknown>>)[] = [
  getGlobalFeed,
  getUserFeed,
  getMember,
  getUserPrediction,
  getFriendsPredictions,
  getPredictionScoreboard,
  getGames,
  getCategories,
  getVersions,
  getUserCardsCount,
  getUserAchievements,
  getUserAvatar,
  checkJuryGroupLock,
  () => getFriends(currentUser(getState())!, true, true),
];
const load = () => screens.forEach((screen) => void dispatch(screen()).catch(() => {}));

let backend: Awaited<ReturnType<typeof connectToBackend>>;
const control = async (order: string, body: object = {}) => {
  const sent = await fetch(`${backend.address}/control/${order}`, {
    method: 'POST',
    body: JSON.stringify(body),
  });
  return sent.json();
};

beforeAll(async () => {
  backend = await connectToBackend();
  const ask = fetch;
  global.fetch = async (url, options) => {
    const place = placeOf(String(url), options?.body);
    if (place.startsWith('/control')) return ask(url, options);
    const isTaken = !isDown(place);
    calls.push({ place, at: Date.now(), isTaken });
    const { status, body } = answer(place.startsWith('/graphql'));
    if (!isTaken) return new Response(body, { status });
    // The same answers each time, because an evening at the backend takes a second.
    const known = answers.get(place);
    if (known) return new Response(known);
    const { pathname, search } = new URL(String(url));
    const response = await ask(backend.address + pathname + search, options);
    if (response.ok && !place.includes('refresh'))
      answers.set(place, await response.clone().text());
    return response;
  };
  handDown({ logout, revalidateTerms });
  // Chance makes some pauses longer than others.
  jest.spyOn(Math, 'random').mockReturnValue(0.5);
  // One clock for all evenings: it must never go back.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
});
afterAll(() => {
  jest.useRealTimers();
  backend.stop();
});

/** Resolves when the store says so. */
const until = (isSo: () => boolean) =>
  new Promise<void>((resolve) => {
    const look = () => isSo() && (stop(), resolve());
    const stop = globalStore.subscribe(look);
    look();
  });

/** Lo's record as her phone has stored it. */
let stored: object = { userId: 'lo', birthYear: 1990 };

/** Lo opens the app, which has stored nothing else. Returns a function that closes it. */
async function begin() {
  calls = [];
  const empty = rootReducer(undefined, { type: 'start' });
  createGlobalStore(storeOf(rootReducer, { ...empty, app: { ...empty.app, deviceID: 'phone' } }));
  const accounts = [{ type: 'phone', value: '0701740001', verified: true }];
  const tokens = await control('user', { userId: 'lo', accounts });
  dispatch(userLoggedIn({ ...stored, ...tokens, accounts }));
  const view = render(
    <StoreProvider>
      <Prompt />
    </StoreProvider>,
  );
  // From here on the prompt updates by itself.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  const ends = [() => view.unmount(), startMainLoop(globalStore)];
  async function start() {
    await dispatch(getStaticData());
    void dispatch(backgroundLogin());
    await until(() => getState().life.appReady);
    void dispatch(makeIdleRequests());
    dispatch(registerVote(304, 'lo', 3, 1, 'v'));
    load();
    ends.push(onReconnection(load));
  }
  void start();
  return async () => {
    ends.forEach((end) => end());
    // The next evening begins without the pauses of this one.
    await jest.advanceTimersByTimeAsync(120_000);
  };
}

const placesOf = (some: Call[]) => [...new Set(some.map(({ place }) => place))];

/** The most calls to a place within a minute. */
const rushAt = (place: string) => {
  const times = calls.filter((call) => call.place === place).map(({ at }) => at);
  return Math.max(
    ...times.map((at) => times.filter((one) => at <= one && one < at + 60_000).length),
  );
};

/** Lets these services fail for a while, and tells what is wrong when they are well again. */
async function faultsAfter(services: string, seconds: number, patience: number) {
  isDown = (place) => services.split(' ').includes(place.split(/[/ ]/)[1]) && !BESIDE.test(place);
  const end = await begin();
  await pass(seconds);
  isDown = () => false;
  const since = calls.length;
  await pass(patience);
  const { life, user } = getState();
  const asked = placesOf(calls.slice(since));
  const failed = placesOf(calls.filter(({ isTaken }) => !isTaken));
  await end();
  return [
    ...(user.currentUserId === 'lo' ? [] : ['Lo is signed out']),
    ...(user.lastUserId ? ['the error screen shows'] : []),
    ...(life.prompt ? [`a prompt shows: ${life.prompt.code}`] : []),
    ...failed.filter((place) => !asked.includes(place)).map((place) => `${place} is missing`),
    ...placesOf(calls)
      .filter((place) => rushAt(place) > 30)
      .map((place) => `${place} is called ${rushAt(place)} times a minute`),
  ];
}

/**
 * Pictures have pauses of their own, waiting cards are looked for every three minutes, and nobody
 * misses the id for usage tracking.
 */
const BESIDE = /\/token\/|\.zip$|checktrade/;

/** Those of a row fail together. None of them hides whether the others are asked. */
const SERVICES = [
  'static i18n',
  'tavo palvo',
  'login account vote',
  'friends prediction quiz',
  'graphql',
  'cards cardfiles',
];

/** These answers are the last word, so nothing is asked again. */
const JUDGED: Record<string, string[]> = {
  // The prompt waits for an answer, because the hearts are lost.
  'login account vote: another device': [
    'a prompt shows: false',
    '/vote/ping is missing',
    '/vote/set is missing',
  ],
  'login account vote: an unknown code': ['/vote/ping is missing'],
};

beforeAll(async () => {
  const end = await begin();
  await pass(10);
  stored = currentUser(getState())!;
  await end();
});

test.each(SERVICES.flatMap((row) => Object.keys(ANSWERS).map((given) => [row, given])))(
  '%s: %s',
  async (services, given) => {
    answer = ANSWERS[given];
    expect(await faultsAfter(services, 15, 15)).toEqual(JUDGED[`${services}: ${given}`] ?? []);
  },
);

test.each(['status 503', 'status 401'])('everything for five minutes: %s', async (given) => {
  answer = ANSWERS[given];
  expect(await faultsAfter(SERVICES.slice(1).join(' '), 300, 60)).toEqual([]);
});
