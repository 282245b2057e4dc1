import { closeWindow, openWindow } from './life';
import { isAndroid, part, turn } from './phone';

/**
 * Stands in for Google's sign-in package, as far as the app uses it, and for the native code of
 * `expo-apple-authentication`.
 */

export const playedGoogle = part('google', () => ({
  /** The person who is signed in with Google, until the app signs them out. */
  signedIn: null as string | null,
  /** The person who is chosen in Google's dialog. null if the dialog is closed without a choice. */
  person: null as string | null,
  /** How often Google's dialog has asked for an account. */
  dialogs: 0,
  hasNetwork: true,
  /** Resolves when the person has chosen an account, or has closed the dialog. */
  choosing: Promise.resolve(),
}));

let isConfigured = false;

let endLast: ((failure: Error) => void) | undefined;

/** Android can answer only one sign-in at a time. When a new one begins, the one before fails. */
function endOthers(): Promise<never> {
  const code = 'ASYNC_OP_IN_PROGRESS';
  endLast?.(Object.assign(new Error('Warning: previous promise did not settle'), { code }));
  return new Promise((_resolve, reject) => {
    if (isAndroid()) endLast = reject;
  });
}

const answer = (id: string | null) => ({
  data: id && { idToken: id, user: { id, email: `${id}@kvintora.example` } },
});

/** Android fails if the app hasn't called `configure` first. An iPhone doesn't. */
async function signOut() {
  await turn();
  if (isAndroid() && !isConfigured) throw new Error('apiClient is null');
  playedGoogle.signedIn = null;
}

export const GoogleSignin = {
  hasPlayServices: async () => true,
  configure: () => void (isConfigured = true),
  hasPreviousSignIn: () => !!playedGoogle.signedIn,
  signInSilently: async () => answer(playedGoogle.signedIn),
  async signIn() {
    await turn();
    // On Android, Google doesn't ask for an account as long as somebody is signed in.
    const known = isAndroid() ? playedGoogle.signedIn : null;
    if (!known) playedGoogle.dialogs++;
    openWindow();
    await Promise.race([playedGoogle.choosing, endOthers()]);
    closeWindow();
    const chosen = known ?? playedGoogle.person;
    playedGoogle.signedIn = chosen ?? playedGoogle.signedIn;
    return answer(chosen);
  },
  async getTokens() {
    await turn();
    if (!playedGoogle.signedIn) throw new Error('getTokens requires a user to be signed in');
    return { accessToken: 'access' };
  },
  revokeAccess: () => (playedGoogle.hasNetwork ? signOut() : new Promise(() => {})),
  signOut,
  clearCachedAccessToken: async () => null,
};

export const playedApple = part('apple', () => ({
  /** Who signs in. Apple tells their name and address only the first time. */
  person: null as { email: string; givenName: string } | null,
  isKnown: false,
  /**
   * The error if `person` is null: ERR_REQUEST_CANCELED after the dialog was closed,
   * ERR_REQUEST_UNKNOWN on a phone without an Apple account.
   */
  failure: 'ERR_REQUEST_CANCELED',
}));

export const ExpoAppleAuthentication = {
  async requestAsync() {
    await turn();
    const { person, isKnown, failure } = playedApple;
    if (!person) throw Object.assign(new Error('The package’s own words'), { code: failure });
    playedApple.isKnown = true;
    const { email, givenName } = isKnown ? { email: null, givenName: null } : person;
    return {
      ...{ user: person.email, identityToken: 'token', authorizationCode: 'code' },
      ...{ email, fullName: { givenName, familyName: null } },
    };
  },
  getCredentialStateAsync: turn,
};
