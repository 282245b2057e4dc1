import { facts } from '../system/facts';
import type { Google, GoogleIdentity } from './google.types';

const load = async () => (await import('@react-native-google-signin/google-signin')).GoogleSignin;

const SCOPES = ['email', 'profile'].map(
  (field) => `https://www.googleapis.com/auth/userinfo.${field}`,
);

/**
 * When the dialog is closed, the package returns an answer without a person. The app expects an
 * error with the system's message instead.
 */
const CLOSED =
  facts.os === 'ios' ? 'The user canceled the sign in request' : 'Sign in action cancelled';

let lastToken: string | undefined;

/**
 * Whether `configure` was called. Before that, Android does nothing for the app, not even sign out.
 */
let isKnownToGoogle = false;

/** Counts the sign-ins: a slow sign-out must not end a sign-in that has begun after it. */
let signIns = 0;

/** How long the withdrawal of the app's access may hold up the sign-out, which needs no network. */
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
    // After a restart of the app, somebody else may go on with the sign-in.
    const isSamePerson = hasJustAnswered && signIns > 0;
    const native = await load();
    await native.hasPlayServices({ showPlayServicesUpdateDialog: true });
    native.configure({ webClientId, iosClientId, offlineAccess: true, scopes: SCOPES });
    isKnownToGoogle = true;
    signIns++;
    // While somebody is signed in, Google's dialog takes them without asking. So if this sign-out
    // fails, the sign-in must fail too.
    if (!isSamePerson) await native.signOut();
    const known =
      isSamePerson && native.hasPreviousSignIn() ? (await native.signInSilently()).data : null;
    const signedIn = known ?? (await native.signIn()).data;
    if (!signedIn) throw new Error(CLOSED);
    const { idToken, serverAuthCode, user } = signedIn;
    // On an iPhone, a late withdrawal may have signed out again by now.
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
