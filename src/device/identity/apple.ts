import { facts } from '../system/facts';
import type { Apple } from './apple.types';
import { appleCancellation } from './appleCancellation';

const load = () => import('expo-apple-authentication');

/**
 * After these codes of the package, the app does as if the viewer had closed the dialog. The second
 * one comes on an iPhone without an Apple account. The system itself has told the viewer so, and
 * has shown the way to its settings.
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
