import type { Google } from './google.types';

/** Whom Google's package knows as signed in, until they sign out. */
let mockSignedIn: string | null;
/** Who would choose their account in the dialog. null closes it. */
let mockPerson: string | null;
/** Whether the app has said who it is since it was started. */
let mockIsConfigured: boolean;
let mockHasNetwork: boolean;
const mockDialog = jest.fn();

const mockAnswer = (id: string | null) => ({
  data: id && { idToken: id, user: { id, email: `${id}@kvintora.example` } },
});
const mockSignOut = async () => {
  if (!mockIsConfigured) throw new Error('apiClient is null');
  mockSignedIn = null;
};

/** As strict as the package is on Android. */
jest.mock('@react-native-google-signin/google-signin', () => ({
  GoogleSignin: {
    hasPlayServices: async () => true,
    configure: () => (mockIsConfigured = true),
    hasPreviousSignIn: () => !!mockSignedIn,
    signInSilently: async () => mockAnswer(mockSignedIn),
    // The dialog doesn't ask as long as somebody is signed in.
    async signIn() {
      if (!mockSignedIn) mockDialog();
      return mockAnswer((mockSignedIn ??= mockPerson));
    },
    async getTokens() {
      if (!mockSignedIn) throw new Error('getTokens requires a user to be signed in');
      return { accessToken: 'access' };
    },
    revokeAccess: () => (mockHasNetwork ? mockSignOut() : new Promise(() => {})),
    signOut: mockSignOut,
    clearCachedAccessToken: async () => null,
  },
}));

/** Starts the app anew, after Lo has signed in. */
function start(): Google {
  jest.resetModules();
  mockDialog.mockClear();
  [mockSignedIn, mockPerson, mockIsConfigured, mockHasNetwork] = ['lo', 'tuva', false, true];
  return jest.requireActual('./google').google;
}

test.each([true, false])('signing out is known to Google, with a network: %s', async (isOnline) => {
  const google = start();
  mockHasNetwork = isOnline;
  await google.signOut();
  expect(mockSignedIn).toBeNull();
});

test('the next person is asked, though the last one is still signing out', async () => {
  const google = start();
  mockHasNetwork = false;
  const left = google.signOut();
  expect(await google.signIn('web', 'ios')).toMatchObject({ idToken: 'tuva', token: 'access' });
  await left;
  expect([mockSignedIn, mockDialog.mock.calls.length]).toEqual(['tuva', 1]);
});

test.each([
  ['is not asked again', false, 1],
  ['is asked if the sign-in has lapsed', true, 2],
])('somebody who has just signed in %s', async (_name, hasLapsed, dialogs) => {
  const google = start();
  await google.signIn('web', 'ios');
  if (hasLapsed) mockSignedIn = null;
  expect(await google.signIn('web', 'ios', true)).toMatchObject({ idToken: 'tuva' });
  expect(mockDialog).toHaveBeenCalledTimes(dialogs);
});

test('who goes on with a sign-in from before a restart is asked', async () => {
  expect(await start().signIn('web', 'ios', true)).toMatchObject({ idToken: 'tuva' });
});

test('a closed dialog rejects', async () => {
  const google = start();
  mockPerson = null;
  await expect(google.signIn('web', 'ios')).rejects.toThrow('Sign in action cancelled');
});
