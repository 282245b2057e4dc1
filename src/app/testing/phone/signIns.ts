import { closeWindow, openWindow } from './life';
import { isAndroid, part, turn } from './phone';

/** Google's package, as far as the app uses it, and the native half of Apple's. */

export const playedGoogle = part('google', () => ({
  /** Whom Google's package knows as signed in, until they sign out. */
  signedIn: null as string | null,
  /** Whose account is chosen in the dialog. null closes the dialog. */
  person: null as string | null,
  /** How often the dialog has asked. */
  dialogs: 0,
  hasNetwork: true,
  /** The person has chosen once this resolves. */
  choosing: Promise.resolve(),
}));

/** Whether the app has called `configure` since it was started. */
let isConfigured = false;

let endLast: ((failure: Error) => void) | undefined;

/** Android can answer only one sign-in: a new one makes the one before fail. */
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

/** On an iPhone this works without `configure` too. */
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
   * Without a person: ERR_REQUEST_CANCELED when the dialog was closed, ERR_REQUEST_UNKNOWN on a phone
   * without an Apple account.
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
