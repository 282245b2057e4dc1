import { facts } from '../system/facts';
import type { Google, GoogleIdentity } from './google.types';

const load = async () => (await import('@react-native-google-signin/google-signin')).GoogleSignin;

const SCOPES = ['email', 'profile'].map(
  (field) => `https://www.googleapis.com/auth/userinfo.${field}`,
);

/**
 * The package returns an answer when the dialog is closed; the app expects the system's message.
 */
const CLOSED =
  facts.os === 'ios' ? 'The user canceled the sign in request' : 'Sign in action cancelled';

let lastToken: string | undefined;

export const google: Google = {
  isOffered: true,

  async signIn(webClientId, iosClientId): Promise<GoogleIdentity> {
    const native = await load();
    await native.hasPlayServices({ showPlayServicesUpdateDialog: true });
    native.configure({ webClientId, iosClientId, offlineAccess: true, scopes: SCOPES });
    const known = native.hasPreviousSignIn() ? (await native.signInSilently()).data : null;
    const signedIn = known ?? (await native.signIn()).data;
    if (!signedIn) throw new Error(CLOSED);
    const { idToken, serverAuthCode, user } = signedIn;
    lastToken = (await native.getTokens()).accessToken;
    return {
      token: lastToken,
      idToken: idToken ?? undefined,
      serverAuthCode: serverAuthCode ?? undefined,
      email: user.email,
      id: user.id,
      name: user.name ?? undefined,
      firstName: user.givenName ?? undefined,
      lastName: user.familyName ?? undefined,
    };
  },

  async signOut() {
    const native = await load().catch(() => undefined);
    // Do each step, even if the one before has failed.
    await native?.revokeAccess().catch(() => {});
    await native?.signOut().catch(() => {});
    if (lastToken) await native?.clearCachedAccessToken(lastToken).catch(() => {});
    lastToken = undefined;
  },
};
