/*
 * Asks for friendships as one viewer and reads the relations back, from both sides in the test
 * with the director.
 */
import { testApp } from '../../testApp';

const app = testApp();

/**
 * Turns the list into states by user id, so the order of the friends doesn't matter.
 */
async function relations(token: string) {
  const { body } = await app.call('GET', '/palvo/users/me/friends', { token });
  return Object.fromEntries(body.friends.map((one: any) => [one.userId, one.state]));
}

// The order of asking counts. Once fan1 is a friend, fan2 has asked Tuva, and asking fan2 then
// makes them friends. If fan2 is asked first, that request stays unanswered.
test.each([
  [['fan1'], { fan1: 'FRIENDS', fan2: 'REQUEST_RECEIVED' }],
  [['fan2'], { fan2: 'REQUEST_SENT' }],
  [['fan2', 'fan1'], { fan1: 'FRIENDS', fan2: 'REQUEST_SENT' }],
  [['fan1', 'fan2'], { fan1: 'FRIENDS', fan2: 'FRIENDS' }],
  [['otto'], { otto: 'REQUEST_SENT' }],
])('who asks %j ends up with %j', async (asked, expected) => {
  const token = await app.tokenOf('tuva');
  for (const userId of asked) {
    await app.call('POST', `/palvo/users/me/friends/${userId}/request`, { token, body: {} });
  }
  expect(await relations(token)).toEqual(expected);
});

test('a director names all who ask, and leaves the friends alone', async () => {
  await app.control('user', { userId: 'otto', requests: ['ines'] });
  // Replaces the list from the order before: Ines is gone, while Lo, a friend, stays.
  await app.control('user', { userId: 'otto', requests: ['tuva'] });
  expect(await relations(await app.tokenOf('otto'))).toEqual({
    lo: 'FRIENDS',
    tuva: 'REQUEST_RECEIVED',
  });
  expect(await relations(await app.tokenOf('tuva'))).toEqual({ otto: 'REQUEST_SENT' });
});

test('a search finds at most twenty', async () => {
  const { body } = await app.call('GET', '/palvo/users/search/?q=a', {
    token: await app.tokenOf('lo'),
  });
  expect(body.results).toHaveLength(20);
});
