import { google } from './google';

const person = { data: { idToken: 'id', user: { id: '7', email: 'lo@kvintora.example' } } };
const nobody = { data: null };
const mockNative = {
  hasPlayServices: async () => true,
  configure() {},
  hasPreviousSignIn: jest.fn(),
  signInSilently: jest.fn(),
  signIn: jest.fn(),
  getTokens: async () => ({ accessToken: 'access' }),
  revokeAccess: () => Promise.reject(new Error('No network.')),
  signOut: jest.fn(async () => null),
  clearCachedAccessToken: async () => null,
};
jest.mock('@react-native-google-signin/google-signin', () => ({ GoogleSignin: mockNative }));

beforeEach(() => jest.clearAllMocks());

test.each([
  ['somebody new', false, nobody, 1],
  ['somebody who has signed in before', true, person, 0],
  ['somebody whose sign-in has lapsed', true, nobody, 1],
])('%s is signed in', async (_name, isKnown, silently, dialogs) => {
  mockNative.hasPreviousSignIn.mockReturnValue(isKnown);
  mockNative.signInSilently.mockResolvedValue(silently);
  mockNative.signIn.mockResolvedValue(person);
  expect(await google.signIn('web', 'ios')).toMatchObject({ idToken: 'id', token: 'access' });
  expect(mockNative.signIn).toHaveBeenCalledTimes(dialogs);
});

test('a closed dialog rejects', async () => {
  mockNative.hasPreviousSignIn.mockReturnValue(false);
  mockNative.signIn.mockResolvedValue(nobody);
  await expect(google.signIn('web', 'ios')).rejects.toThrow('Sign in action cancelled');
});

test('signing out goes on when the access cannot be taken back', async () => {
  await google.signOut();
  expect(mockNative.signOut).toHaveBeenCalled();
});
