import { requireOptionalNativeModule } from 'expo';

import { facts } from '../system/facts';
import type { Google, GoogleIdentity } from './google.types';

interface SignInResult {
  accessToken?: string;
  idToken?: string;
  serverAuthCode?: string;
  user: { id: string; email: string; name?: string; givenName?: string; familyName?: string };
}

/** The native side, which a build adds with its Google client. */
interface GoogleSignIn {
  /** Lets the system mend missing Play services, in a dialog of its own. */
  checkPlayServices(): Promise<void>;
  configure(settings: { webClientId: string; offlineAccess: boolean; scopes: string[] }): void;
  hasPreviousSignIn(): Promise<boolean>;
  signInSilently(): Promise<SignInResult>;
  signIn(): Promise<SignInResult>;
  getAccessToken(): Promise<string>;
  revokeAccess(): Promise<void>;
  signOut(): Promise<void>;
  clearCachedAccessToken(): Promise<void>;
}

const SCOPES = ['email', 'profile'].map(
  (field) => `https://www.googleapis.com/auth/userinfo.${field}`,
);

function getNative(): GoogleSignIn {
  const native = requireOptionalNativeModule<GoogleSignIn>('KvintoraGoogleSignIn');
  if (!native) throw new Error('This build has no sign-in with Google.');
  return native;
}

export const google: Google = {
  async signIn(webClientId): Promise<GoogleIdentity> {
    const native = getNative();
    await native.checkPlayServices();
    native.configure({ webClientId, offlineAccess: true, scopes: SCOPES });
    const { accessToken, idToken, serverAuthCode, user } = (await native.hasPreviousSignIn())
      ? await native.signInSilently()
      : await native.signIn();
    return {
      token: accessToken ?? (await native.getAccessToken()),
      idToken,
      serverAuthCode,
      email: user.email,
      id: user.id,
      name: user.name,
      firstName: user.givenName,
      lastName: user.familyName,
    };
  },

  async signOut() {
    const steps = ['revokeAccess', 'signOut'] as const;
    const last = facts.os === 'android' ? (['clearCachedAccessToken'] as const) : [];
    for (const step of [...steps, ...last]) {
      try {
        await getNative()[step]();
      } catch {
        // Each step is worth trying, whatever became of the one before.
      }
    }
  },
};
