import { render } from '@testing-library/react-native';

import { currentUser } from '@/backend/user/currentUser';
import { getVersions } from '@/cards/state/getCatalogue';
import { getUserCardsCount } from '@/cards/state/getCollection';
import { onReconnection, type ServiceName } from '@/core/life/reconnections';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { Prompt } from '@/frame/prompt/Prompt';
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
import { registerVote } from '@/voting/state/voteActions';
import { makeIdleRequests } from '../start/idleRequests';
import { getStaticData } from '../start/startup';
import { evening, letPass, prepareEvenings, takePhone } from '../testing/evening';
import { startMainLoop } from './mainLoop';

/* Each test lets some services answer wrongly for a while, and checks whether the app recovers. */

const { dispatch, getState } = globalStore;

/** A GraphQL service writes error codes in another form: see `coded`. */
const ANSWERS: Record<string, (isGraphql: boolean) => { status: number; body: string }> = {
  'status 429': () => ({ status: 429, body: '' }),
  'status 503': () => ({ status: 503, body: '<html>' }),
  'status 401': (isGraphql) => coded(401, isGraphql ? 'UnauthorizedException' : '', isGraphql),
  'another device': (isGraphql) => coded(403, 'UDID_MISMATCH', isGraphql),
  'status 500': () => ({ status: 500, body: '' }),
  // On Android an answer can lose its text on the way.
  'an empty success': () => ({ status: 200, body: '' }),
  'an unknown code': (isGraphql) => coded(400, 'NEVER_SEEN', isGraphql),
};
const coded = (status: number, type: string, isGraphql: boolean) => ({
  status,
  body: JSON.stringify(isGraphql ? { errors: [{ errorType: type }] } : { type }),
});

let answer = ANSWERS['status 503'];

/** What the open screens load, and the services that they ask for it. */
const screens: [() => Thunk<Promise<unknown>>, ...ServiceName[]][] = [
  [getGlobalFeed, 'graphql'],
  [getUserFeed, 'graphql'],
  [getMember, 'graphql'],
  [getUserPrediction, 'prediction'],
  [getFriendsPredictions, 'friends'],
  [getPredictionScoreboard, 'static'],
  [getGames, 'quiz'],
  [getCategories, 'quiz'],
  [getVersions, 'rezeduziFiles'],
  [getUserCardsCount, 'rezeduzi'],
  [getUserAchievements, 'palvo'],
  [getUserAvatar, 'palvo'],
  [checkJuryGroupLock, 'account'],
  [() => getFriends(currentUser(getState())!, true, true), 'palvo', 'friends'],
];

let end: () => void;
beforeAll(async () => {
  end = await prepareEvenings();
  evening.answer = (place) => {
    const { status, body } = answer(place.startsWith('/graphql'));
    return new Response(body, { status });
  };
});
afterAll(() => end());

/** Waits until the condition is true for the store. */
const until = (isSo: () => boolean) =>
  new Promise<void>((resolve) => {
    const look = () => isSo() && (stop(), resolve());
    const stop = globalStore.subscribe(look);
    look();
  });

/** Lo's record as her phone has stored it. */
let stored: object | undefined;

/** Lo opens the app, which has stored nothing but her record. Returns a function that closes it. */
async function begin() {
  await takePhone(stored);
  const view = render(
    <StoreProvider>
      <Prompt />
    </StoreProvider>,
  );
  // From here on React draws each change of the prompt by itself, without `act`.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  const ends = [() => view.unmount(), startMainLoop(globalStore)];
  async function start() {
    await dispatch(getStaticData());
    void dispatch(backgroundLogin());
    await until(() => getState().life.appReady);
    void dispatch(makeIdleRequests());
    dispatch(registerVote(304, 'lo', 3, 1, 'v'));
    for (const [screen, ...services] of screens) {
      const load = () => void dispatch(screen()).catch(() => {});
      load();
      ends.push(onReconnection(load, ...services));
    }
  }
  void start();
  return async () => {
    ends.forEach((end) => end());
    // Pauses between repeated calls must not last into the next evening.
    await jest.advanceTimersByTimeAsync(120_000);
  };
}

const placesOf = (some: typeof evening.calls) => [...new Set(some.map(({ place }) => place))];

/** The most calls to one path within a minute. */
const rushAt = (place: string) => {
  const times = evening.calls.filter((call) => call.place === place).map(({ at }) => at);
  return Math.max(
    ...times.map((at) => times.filter((one) => at <= one && one < at + 60_000).length),
  );
};

/** Lets these services fail for a while, and tells what is wrong `patience` seconds after that. */
async function faultsAfter(services: string, seconds: number, patience: number) {
  evening.isDown = (place) =>
    services.split(' ').includes(place.split(/[/ ]/)[1]) && !BESIDE.test(place);
  const end = await begin();
  await letPass(seconds);
  evening.isDown = () => false;
  const since = evening.calls.length;
  await letPass(patience);
  const { life, user } = getState();
  const asked = placesOf(evening.calls.slice(since));
  const failed = placesOf(evening.calls.filter(({ isTaken }) => !isTaken));
  await end();
  return [
    ...(user.currentUserId === 'lo' ? [] : ['Lo is signed out']),
    ...(user.lastUserId ? ['the error screen shows'] : []),
    ...(life.prompt ? [`a prompt shows: ${life.prompt.code}`] : []),
    ...failed.filter((place) => !asked.includes(place)).map((place) => `${place} is missing`),
    ...placesOf(evening.calls)
      .filter((place) => rushAt(place) > 30)
      .map((place) => `${place} is called ${rushAt(place)} times a minute`),
  ];
}

/**
 * These calls always succeed in this test: `/token/id` for usage tracking, `.zip` files with
 * pictures, and `checktrade` for cards from friends. After a failure, the app would repeat them too
 * late or never, and `faultsAfter` would report them as missing. The pattern `/token/` also fits
 * `/token/refresh`, so the renewal of tokens always succeeds too.
 */
const BESIDE = /\/token\/|\.zip$|checktrade/;

/**
 * The services in one line fail together. `palvo` and `friends` mustn't: the app calls
 * `/friends/get` only after an answer of `palvo`, and wouldn't call it while both fail.
 */
const SERVICES = [
  'static i18n',
  'tavo palvo',
  'login account vote',
  'friends prediction quiz',
  'graphql',
  'cards cardfiles',
];

/**
 * What `faultsAfter` may report, by services and wrong answer: in these cases the app is right not
 * to repeat a call.
 */
const JUDGED: Record<string, string[]> = {
  // If the viewer has gone on with another device, the service refuses the hearts of this one for
  // good. The prompt that says so stays until the viewer answers it. It has no code, hence `false`.
  'login account vote: another device': [
    'a prompt shows: false',
    // To the app, a refused ping means that the viewer is abroad. So it doesn't repeat the ping.
    '/vote/ping is missing',
    '/vote/set is missing',
  ],
  // An answer with an unknown code refuses the ping too.
  'login account vote: an unknown code': ['/vote/ping is missing'],
  // These calls change something, so the app doesn't repeat them after a success, even if empty.
  'login account vote: an empty success': ['/account/subscribe is missing', '/vote/set is missing'],
};

beforeAll(async () => {
  const end = await begin();
  await letPass(10);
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
