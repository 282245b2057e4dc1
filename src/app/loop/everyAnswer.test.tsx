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
  // One clock for all evenings: it must never go back.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
});
afterAll(() => {
  jest.useRealTimers();
  backend.stop();
});

/** An evening of Lo's. Resolves with a function that ends it. */
async function begin() {
  const empty = rootReducer(undefined, { type: 'start' });
  createGlobalStore(storeOf(rootReducer, { ...empty, app: { ...empty.app, deviceID: 'phone' } }));
  const accounts = [{ type: 'phone', value: '0701740001', verified: true }];
  const tokens = await control('user', { userId: 'lo', accounts });
  dispatch(userLoggedIn({ ...tokens, birthYear: 1990, accounts }));
  const view = render(
    <StoreProvider>
      <Prompt />
    </StoreProvider>,
  );
  void dispatch(getStaticData());
  await pass(6);
  void dispatch(backgroundLogin());
  const stop = startMainLoop(globalStore);
  await pass(6);
  void dispatch(makeIdleRequests());
  load();
  const close = onReconnection(load);
  return async () => {
    stop();
    close();
    view.unmount();
    // The next evening begins without the pauses of this one.
    await jest.advanceTimersByTimeAsync(120_000);
    calls = [];
  };
}

const busiest = (all: Call[]) =>
  Math.max(
    0,
    ...all.map(({ at }) => all.filter((one) => one.at >= at && one.at < at + 60_000).length),
  );

/** These fail together. None of them hides whether the others are asked. */
const GROUPS = [
  'static i18n',
  'tavo palvo',
  'login account vote',
  'friends prediction quiz',
  'graphql',
  'cards cardfiles',
];

test.each(GROUPS.flatMap((group) => Object.keys(ANSWERS).map((given) => [group, given])))(
  '%s: %s',
  async (group, given) => {
    answer = ANSWERS[given];
    calls = [];
    isDown = (place) =>
      group.split(' ').includes(place.split(/[/ ]/)[1]) && !/token|zip/.test(place);
    const end = await begin();
    dispatch(registerVote(304, 'lo', 3, 1, 'v'));
    await pass(4);
    isDown = () => false;
    const since = calls.length;
    await pass(15);
    const { life, user } = getState();
    const placesIn = (some: Call[]) => new Set(some.map(({ place }) => place));
    const taken = placesIn(calls.slice(since));
    const faults = [
      user.currentUserId !== 'lo' && 'signed out',
      user.lastUserId && 'the error screen',
      life.prompt && `the prompt ${String(life.prompt.mess).slice(0, 30)} ${life.prompt.code}`,
      ...[...placesIn(calls.filter(({ isTaken }) => !isTaken))].map(
        (place) => !taken.has(place) && `${place} is missing`,
      ),
      ...[...placesIn(calls)].map((place) => {
        const count = busiest(calls.filter((call) => call.place === place));
        return count > 30 && `${place}: ${count} calls a minute`;
      }),
    ].filter(Boolean);
    await end();
    expect(faults).toEqual([]);
  },
);
