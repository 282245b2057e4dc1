import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import * as v from '@/core/shapes';
import { unchecked } from '@/core/values/unchecked';
import { handDown } from '../handedDown';
import * as profile from './profileClient';

const operations: Record<string, (...args: unknown[]) => Promise<unknown>> = unchecked(profile);

const user = { userId: 'lo', accessToken: 'a' };

type Row = [name: keyof typeof profile, args: unknown[], call: string, body?: unknown];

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
  const hasNoAnswer = /^submit(AddFriend|Handle|UpdateProfile)/.test(name);
  const answer = await operations[name](...args);
  expect(answer).toEqual(hasNoAnswer ? true : { ok: 1 });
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
  const sent = startFakeServices(() => answers[sent.length - 1]);
  await expect(profile.requestProfile(user)).resolves.toEqual({ username: 'Nova' });
  expect(sent.map(({ method }) => method)).toEqual(['GET', 'PUT', 'GET']);

  const inVain = startFakeServices(() => answers[0]);
  await expect(profile.requestProfile(user)).resolves.toEqual({});
  expect(inVain).toHaveLength(3);
});

test('only a taken name is a failure', async () => {
  startFakeServices(() => ({ status: 500 }));
  await expect(profile.requestFriends(user)).resolves.toEqual({});
  await expect(profile.submitHandleFriendRequest('accept', 'b', user)).resolves.toEqual({});
  await expect(profile.submitHandleFriendRequest('block', 'b', user)).rejects.toEqual({
    type: 'nan',
  });
  startFakeServices(() => ({ status: 409, body: { type: 'USERNAME_ALREADY_TAKEN' } }));
  await expect(profile.submitUpdateProfile({}, user, true)).rejects.toEqual({
    type: 'USERNAME_ALREADY_TAKEN',
  });
});

test('outdated terms are the queue’s business, and a value while nobody is signed in', async () => {
  handDown({ revalidateTerms: async ({ usr }) => [{ queued: usr }] });
  startFakeServices(() => ({ status: 403, body: { type: 'ACCEPTED_TERMS_OUTDATED' } }));
  const outdated = { type: 'ACCEPTED_TERMS_OUTDATED' };
  await expect(profile.requestProfile(user)).resolves.toEqual(outdated);
  signIn();
  await expect(profile.requestProfile(user)).resolves.toEqual({ queued: user });
});

describe('a call that has waited for new terms', () => {
  const friends = v.object({ friends: v.maybe(v.listOf(v.text)) });
  const queueHasFailed = jest.fn();

  function thenAnswers(answer: { status?: number; body?: unknown }) {
    const outdated = { status: 403, body: { type: 'ACCEPTED_TERMS_OUTDATED' } };
    const sent = startFakeServices(() => (sent.length === 1 ? outdated : answer));
    signIn();
    handDown({
      revalidateTerms: ({ fn, headers, usr }) =>
        Promise.all([fn(headers, usr), 'of another call']).catch(queueHasFailed),
    });
  }

  test('gets its own answer', async () => {
    thenAnswers({ body: { friends: ['otto'] } });
    await expect(profile.requestFriends(user, friends)).resolves.toEqual({ friends: ['otto'] });
    thenAnswers({});
    await expect(profile.submitAddFriend({ userId: 'otto' }, user)).resolves.toBe(true);
  });

  test('fails by itself, and not the queue, which would sign the viewer out', async () => {
    thenAnswers({ status: 500 });
    await expect(profile.requestFriends(user, friends)).rejects.toThrow();
    expect(queueHasFailed).not.toHaveBeenCalled();
  });
});
