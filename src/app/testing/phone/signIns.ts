import { closeWindow, openWindow } from './life';
import { isAndroid, part, turn } from './phone';

/** Google's package, as far as the app uses it, and the native half of Apple's. */

export const playedGoogle = part('google', () => ({
  /** Whom it knows as signed in, until they sign out. */
  signedIn: null as string | null,
  /** Who would choose their account in the dialog. null closes it. */
  person: null as string | null,
  /** How often the dialog has asked. */
  dialogs: 0,
  hasNetwork: true,
  /** When the person has chosen. */
  choosing: Promise.resolve(),
}));

/** Whether the app has said who it is since it was started. */
let isConfigured = false;

let endLast: ((failure: Error) => void) | undefined;

/** Android has one answer for all: a sign-in ends the one before, whose dialog may still be open. */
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

/** An iPhone signs out whoever asks. */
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
    // On Android it doesn't ask as long as somebody is signed in.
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
