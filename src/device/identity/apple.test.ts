import { apple } from './apple';

let mockFailure: string;
jest.mock('expo-apple-authentication', () => ({
  AppleAuthenticationScope: {},
  async signInAsync() {
    throw Object.assign(new Error('The package’s own words'), { code: mockFailure });
  },
}));

test.each([
  ['a closed dialog', 'ERR_REQUEST_CANCELED', 'AuthorizationError error 1001'],
  ['a phone without an Apple account, which the system has told', 'ERR_REQUEST_UNKNOWN', '1001'],
  ['a real failure', 'ERR_REQUEST_FAILED', 'own words'],
])('%s', async (_, code, told) => {
  mockFailure = code;
  await expect(apple.signIn()).rejects.toThrow(told);
});
