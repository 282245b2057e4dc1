/*
 * Checks a table of calls against what the request functions really send. One test compares the
 * table's names with the module's exports, and the other runs once per row against fake services.
 * That run sets a season and signs a viewer in before it calls the function, because the address
 * and the token are read from the store at the time of the call. It then compares the recorded
 * method, address, body and Authorization header with the row.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { getStateSuccess } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { unchecked } from '@/core/values/unchecked';
import * as catalogue from './requests';

const requests: Record<string, (...args: unknown[]) => Promise<unknown>> = unchecked(catalogue);

/**
 * Expected bodies leave out both of these fields, and the header must carry the token from
 * `signIn`. So "caller" must turn up in neither place.
 */
const who = { userId: 'lo', accessToken: 'caller' };
const user = { ...who, jury: 4 };

type Row = [name: keyof typeof catalogue, args: unknown[], call: string, body?: object];

/**
 * Addresses are written as sent, after encoding: "Å/dalen" becomes "%C3%85%2Fdalen", so a slash
 * within a value doesn't start a new path segment. The season ids 4 and 3 keep a plain comma
 * between them, since they are encoded one by one and then joined.
 */
const rows: Row[] = [
  ['requestSettings', [], 'GET http://localhost:4000/static/settings'],
  ['requestState', [], 'GET https://static.example/state'],
  ['requestFeatures', [], 'GET https://static.example/features'],
  ['requestLineup', [], 'GET https://static.example/5/lineup'],
  ['requestResults', [], 'GET https://static.example/5/results'],
  ['requestCombined', [], 'GET https://static.example/5/combined'],
  ['requestOffseasonLineups', [[4, 3]], 'GET https://static.example/offseason/4,3'],
  ['requestKvintoTerms', [], 'GET https://static.example/terms'],
  ['requestRankData', [], 'GET https://static.example/rankdata'],
  ['requestThemes', [], 'GET https://static.example/themes'],
  ['requestPredictionScoreboard', [], 'GET https://static.example/predictionscoreboard'],
  [
    'requestLocationScoreboard',
    ['city', 'Å/dalen'],
    'GET https://static.example/scoreboard/city/%C3%85%2Fdalen',
  ],
  ['requestGeoRestriction', [], 'GET https://vote.example/ping'],
  ['requestUserPrediction', [], 'GET https://prediction.example/get'],
  ['requestUserHistory', [], 'GET https://prediction.example/history'],
  ['requestUserProfileData', ['../a'], 'GET https://friends.example/profile/..%2Fa'],
  ['reportRankScore', ['avatar'], 'GET https://account.example/rank/avatar'],
  [
    'submitLogin',
    [{ ...who, udid: 'abcdefg', postal_code: undefined }],
    'POST https://login.example/login',
    { udid: 'abcdefg' },
  ],
  [
    'submitRegister',
    [{ ...who, birthDate: 1990, udid: 'a', termsKvintoVersion: 3 }],
    'POST https://login.example/register',
    { birthDate: 1990, udid: 'a', termsKvintoVersion: 3 },
  ],
  [
    'submitKvintoTermsAccepted',
    [user, 3],
    'POST https://account.example/verifyterms',
    { termsKvintoVersion: 3 },
  ],
  ['submitCheckJuryLock', [user], 'POST https://account.example/checkjurylock', { jury: 4 }],
  ['submitBirthYear', [user], 'POST https://account.example/birthdate', { jury: 4 }],
  ['submitProfileData', [user], 'POST https://account.example/set-profiledata', { jury: 4 }],
  ['submitSubscribeToTopics', [user], 'POST https://account.example/subscribe', { jury: 4 }],
  ['submitUnsubscribeFromTopics', [user], 'POST https://account.example/unsubscribe', { jury: 4 }],
  [
    'submitSnsRegister',
    [{ token: 't', topics: 5 }],
    'POST https://account.example/subscribe',
    { token: 't', topics: 5, platform: 'android' },
  ],
  [
    'submitSnsUnregister',
    [{ ...who, token: 't', topics: 5 }],
    'POST https://account.example/unsubscribe',
    { token: 't', topics: 5, platform: 'android' },
  ],
  ['submitSendPush', [user], 'POST https://friends.example/notify', { jury: 4 }],
  ['requestFriendsDetails', [{ ids: [1] }], 'POST https://friends.example/get', { ids: [1] }],
  ['requestFriendsPredictions', [user], 'POST https://friends.example/predictions', { jury: 4 }],
  ['requestFriendsVotes', [user], 'POST https://friends.example/votes', { jury: 4 }],
  ['requestGroupVotes', [user], 'POST https://friends.example/groupvotes', { jury: 4 }],
  ['requestGroupPredictionTable', [user], 'POST https://friends.example/predtable', { jury: 4 }],
  ['submitPrediction', [user], 'POST https://prediction.example/set', { jury: 4 }],
  ['deletePrediction', [who], 'POST https://prediction.example/delete', {}],
  ['submitVotes', [user], 'POST https://vote.example/set', { jury: 4 }],
  ['submitHeroVotes', [user], 'POST https://vote.example/hero', { jury: 4 }],
];

test('the table names every request', () => {
  // Sorting makes the order of rows irrelevant. A new export without a row fails here, and so does
  // a name listed twice.
  expect(rows.map(([name]) => name).sort()).toEqual(Object.keys(requests).sort());
});

// The rest parameter gives this function a length of 0. With four named parameters, Jest would
// pass a `done` callback as `body` for the rows that have only three items.
test.each(rows)('%s', async (...[name, args, call, body]) => {
  // Matches the calls that get a plain answer and send no token. "vote.example/ping" is among
  // them, but "vote.example/set" isn't.
  const isFile = /https?:..(static|localhost|vote.example.ping)/.test(call);
  const sent = startFakeServices(() => (isFile ? { body: { ok: 1 } } : { sealed: { ok: 1 } }));
  // Makes 5 the current season, which the addresses of the season files contain, as in
  // "/5/lineup".
  globalStore.dispatch(getStateSuccess({ c: { s: 5 } }));
  const { accessToken } = signIn();

  // These calls pass no shape, so an encrypted answer isn't read.
  expect(await requests[name](...args)).toEqual(isFile ? { ok: 1 } : undefined);

  // Comparing the whole list also proves that one request was sent, without a repeat.
  expect(sent.map(({ method, url }) => `${method} ${url}`)).toEqual([call]);
  // Rows without a body expect `undefined` here, whereas `deletePrediction` must send an empty
  // object.
  expect(sent[0].body).toEqual(body);
  expect(sent[0].headers.get('Authorization')).toBe(isFile ? null : `Bearer ${accessToken}`);
});
