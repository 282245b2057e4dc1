import { facts } from '../system/facts';
import type { Apple } from './apple.types';
import { appleCancellation } from './appleCancellation';

const load = () => import('expo-apple-authentication');

/**
 * The package's own codes for a closed dialog. The second one comes when nobody is signed in to the
 * phone: the system has said so, and has shown the way to its settings.
 */
const CLOSED: unknown[] = ['ERR_REQUEST_CANCELED', 'ERR_REQUEST_UNKNOWN'];

async function openDialog() {
  const { AppleAuthenticationScope, signInAsync } = await load();
  try {
    return await signInAsync({
      requestedScopes: [AppleAuthenticationScope.FULL_NAME, AppleAuthenticationScope.EMAIL],
    });
  } catch (error) {
    throw CLOSED.includes((error as { code?: string }).code) ? new Error(appleCancellation) : error;
  }
}

export const apple: Apple = {
  isOffered: facts.os === 'ios',

  async signIn() {
    const { identityToken, user, email, fullName } = await openDialog();
    if (!identityToken) throw new Error('Apple gave no identity token.');
    await (await load()).getCredentialStateAsync(user);
    return {
      identityToken,
      user,
      email: email ?? undefined,
      givenName: fullName?.givenName ?? undefined,
      familyName: fullName?.familyName ?? undefined,
    };
  },
};
