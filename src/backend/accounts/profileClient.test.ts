/*
 * Runs the profile client against fake services and compares its requests, results and failures. A
 * table covers the plain calls, each with the method, path and body it should send. The other
 * tests follow the detour that makes a missing profile, and check what callers get from refusals
 * and from answers without usable fields.
 */
import { startFakeServices } from '@/app/testing/fakeServices';
import { unchecked } from '@/core/values/unchecked';
import * as profile from './profileClient';

const operations: Record<string, (...args: unknown[]) => Promise<unknown>> = unchecked(profile);

const user = { userId: 'lo', accessToken: 'a' };

/**
 * A row without `body` expects undefined, since `JSON.stringify(undefined)` gives undefined and
 * the request then carries no body.
 */
type Row = [name: keyof typeof profile, args: unknown[], call: string, body?: unknown];

/**
 * Ids and search text must be escaped: a bare `&` would start another parameter, and `../me` would
 * lead to a different path. Accepting a friend sends the JSON text `null`, while deleting one
 * sends no body. The avatar list has a full address, which `addressOf` leaves as it is.
 */
const rows: Row[] = [
  ['putProfile', [user], 'PUT /users/me/profile'],
  ['requestProfile', [user], 'GET /users/me/profile'],
  ['submitUpdateProfile', [{ color: 'f' }, user], 'POST /users/me/profile', { color: 'f' }],
  ['requestDemographic', [user], 'GET /users/me/demographic?props=gender,postal_code'],
  ['submitUpdateDemographic', [{ a: 1 }, user], 'POST /users/me/demographic', { a: 1 }],
  ['requestPalvoUser', [user, ['a', 'b']], 'GET /users/profile/search?tavoUserIds=a,b'],
  ['requestPalvoUser', [user, 'a&b'], 'GET /users/profile/search?tavoUserIds=a%26b'],
  ['requestFriends', [user], 'GET /users/me/friends'],
  ['requestPalvoUserFriends', [user, '../me'], 'GET /users/..%2Fme/friends'],
  ['submitSearchFriends', ['http a&b', user], 'GET /users/search/?q=http%20a%26b'],
  ['submitAddFriend', [{ userId: 'b' }, user], 'POST /users/me/friends/b/request', {}],
  ['submitHandleFriendRequest', ['accept', 'b', user], 'POST /users/me/friends/b/accept', 'null'],
  ['submitHandleFriendRequest', ['delete', 'b', user], 'DELETE /users/me/friends/b'],
  ['requestAvatar', [user], 'GET /users/me/avatar'],
  ['submitAvatar', [{ choices: 1 }, user], 'POST /users/me/avatar', { choices: 1 }],
  ['requestAvatarList', [user], 'GET https://avatarList.example'],
  ['requestAchievementsList', [user], 'GET /users/me/achievements/kvintora'],
  ['requestUserAchivements', [user], 'GET /users/me/achievements/kvintora'],
  ['requestFriendsAchivements', [user, { userId: 'b' }], 'GET /users/b/achievements/kvintora'],
  ['submitUnlockAchievement', [{ code: 7 }, user], 'PUT /users/me/achievements', { code: 7 }],
];

test.each(rows)('%s', async (...[name, args, call, body]) => {
  const sent = startFakeServices(() => ({ body: { ok: 1 } }));
  // The answer must come through unchanged, also from the update calls, which read it by a shape.
  await expect(operations[name](...args)).resolves.toEqual({ ok: 1 });
  const [{ method, url, headers, body: sentBody }] = sent;
  expect(`${method} ${url.replace('https://palvo.example', '')}`).toBe(call);
  expect(sentBody).toEqual(body);
  expect(headers.get('Authorization')).toBe('Bearer a');
});

test('whoever has no profile gets one, once', async () => {
  const answers = [
    { status: 404, body: { type: 'NOT_FOUND' } },
    {},
    { body: { username: 'Nova' } },
  ];
  // A request is already in `sent` when its answer is chosen, so the first one gets `answers[0]`.
  const sent = startFakeServices(() => answers[sent.length - 1]);
  await expect(profile.requestProfile(user)).resolves.toEqual({ username: 'Nova' });
  expect(sent.map(({ method }) => method)).toEqual(['GET', 'PUT', 'GET']);

  const inVain = startFakeServices(() => answers[0]);
  await expect(profile.requestProfile(user)).rejects.toMatchObject({ type: 'NOT_FOUND' });
  // GET, PUT and GET again, each answered with a 404. The failure of the PUT is ignored, but that
  // of the second GET reaches the caller, so the detour can't loop.
  expect(inVain).toHaveLength(3);
});

test('failures tell the code, and a change that is answered with nothing is none', async () => {
  startFakeServices(() => ({ status: 409, body: { type: 'USERNAME_ALREADY_TAKEN' } }));
  const taken = { type: 'USERNAME_ALREADY_TAKEN' };
  await expect(profile.submitUpdateProfile({}, user)).rejects.toMatchObject(taken);
  startFakeServices(() => ({ status: 500 }));
  await expect(profile.requestFriends(user)).rejects.toMatchObject({ type: '', status: 500 });
  const accept = profile.submitHandleFriendRequest('accept', 'b', user);
  await expect(accept).rejects.toMatchObject({ status: 500 });
  // An unknown action is refused before any request goes out. Otherwise the 500 of the fake
  // service would show here instead of `nan`.
  const block = profile.submitHandleFriendRequest('block', 'b', user);
  await expect(block).rejects.toMatchObject({ type: 'nan' });
  // None of these bodies lists stored fields, so the fallback of `saved` gives an empty record and
  // the update still counts as done.
  for (const body of ['', 'OK', 'null']) {
    startFakeServices(() => ({ body }));
    await expect(profile.submitUpdateProfile({}, user)).resolves.toEqual({});
  }
});
