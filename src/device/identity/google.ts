import { facts } from '../system/facts';
import type { Google, GoogleIdentity } from './google.types';

const load = async () => (await import('@react-native-google-signin/google-signin')).GoogleSignin;

const SCOPES = ['email', 'profile'].map(
  (field) => `https://www.googleapis.com/auth/userinfo.${field}`,
);

/**
 * When the viewer closes Google's dialog, the package returns an answer without a person. The app
 * recognises that only by an error with this text, so `signIn` throws one.
 */
const CLOSED =
  facts.os === 'ios' ? 'The user canceled the sign in request' : 'Sign in action cancelled';

let lastToken: string | undefined;

/**
 * Matters only on Android: whether `configure` was called. Before that, the package can't sign
 * anybody in or out there.
 */
let isKnownToGoogle = false;

/** Counts the sign-ins: a slow sign-out must not end a sign-in that has begun after it. */
let signIns = 0;

/**
 * Withdrawing the app's access needs a network, but signing out doesn't. So the sign-out waits only
 * this long for the withdrawal.
 */
const LONGEST_WITHDRAWAL = 1000;
const patience = () => new Promise((resolve) => setTimeout(resolve, LONGEST_WITHDRAWAL));

async function leave(): Promise<void> {
  const native = await load();
  if (!native.hasPreviousSignIn()) return;
  if (!isKnownToGoogle && facts.os === 'android') native.configure({ scopes: SCOPES });
  isKnownToGoogle = true;
  const before = signIns;
  // Do each step, even if the one before has failed.
  await Promise.race([native.revokeAccess(), patience()]).catch(() => {});
  if (signIns !== before) return;
  await native.signOut().catch(() => {});
  if (lastToken) await native.clearCachedAccessToken(lastToken);
  lastToken = undefined;
}

export const google: Google = {
  isOffered: true,

  async signIn(webClientId, iosClientId, hasJustAnswered): Promise<GoogleIdentity> {
    // Whoever has just answered Google's dialog needn't do so again. But if the app has restarted
    // since (`signIns` is 0), somebody else may be signing in now, so ask again.
    const isSamePerson = hasJustAnswered && signIns > 0;
    const native = await load();
    await native.hasPlayServices({ showPlayServicesUpdateDialog: true });
    native.configure({ webClientId, iosClientId, offlineAccess: true, scopes: SCOPES });
    isKnownToGoogle = true;
    signIns++;
    // While somebody is signed in, Google's dialog doesn't ask who it is. So sign them out first.
    // If that fails, let the sign-in fail too. Otherwise the last person would be signed in.
    if (!isSamePerson) await native.signOut();
    const known =
      isSamePerson && native.hasPreviousSignIn() ? (await native.signInSilently()).data : null;
    const signedIn = known ?? (await native.signIn()).data;
    if (!signedIn) throw new Error(CLOSED);
    const { idToken, serverAuthCode, user } = signedIn;
    // On an iPhone, an earlier sign-out may still be under way, and have removed the token by now.
    // Go on without it: the account service needs only `idToken`.
    lastToken = (await native.getTokens().catch(() => undefined))?.accessToken;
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

  signOut: () => leave().catch(() => {}),
};
