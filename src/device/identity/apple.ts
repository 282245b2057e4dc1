import { facts } from '../system/facts';
import type { Apple } from './apple.types';
import { appleCancellation } from './appleCancellation';

const load = () => import('expo-apple-authentication');

async function openDialog() {
  const { AppleAuthenticationScope, signInAsync } = await load();
  try {
    return await signInAsync({
      requestedScopes: [AppleAuthenticationScope.FULL_NAME, AppleAuthenticationScope.EMAIL],
    });
  } catch (error) {
    // The package has an error code of its own for a closed dialog.
    const isClosed = (error as { code?: string }).code === 'ERR_REQUEST_CANCELED';
    throw isClosed ? new Error(appleCancellation) : error;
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
