/*
 * Runs `apple.signIn` against a played Apple: first how failures reach the caller, then which
 * details two sign-ins in a row return.
 */
import { playedApple } from '@/app/testing/phone/signIns';
import { apple } from './apple';

test.each([
  ['a closed dialog', 'ERR_REQUEST_CANCELED', 'AuthorizationError error 1001'],
  ['a phone without an Apple account, which the system has told', 'ERR_REQUEST_UNKNOWN', '1001'],
  ['a real failure', 'ERR_REQUEST_FAILED', 'own words'],
])('%s', async (_, code, told) => {
  playedApple.failure = code;
  await expect(apple.signIn()).rejects.toThrow(told);
});

test('Apple tells the name and the address of a person once', async () => {
  playedApple.person = { email: 'lo@kvintora.example', givenName: 'Lo' };
  const known = { identityToken: 'token', user: 'lo@kvintora.example' };
  expect(await apple.signIn()).toEqual({ ...known, email: known.user, givenName: 'Lo' });
  // The second answer still has the keys for the address and the names, but they are undefined,
  // which `toEqual` ignores.
  expect(await apple.signIn()).toEqual(known);
});
