import { facts } from '../system/facts';
import type { Apple } from './apple.types';
import { appleCancellation } from './appleCancellation';
import { createIdentityDialog, isPlayed } from './identityDialog';

const dialog = createIdentityDialog('apple', appleCancellation);

/**
 * Stands in for signing in with Apple, which a released page doesn't offer. Only tests use the
 * member `dialog`.
 */
export const apple: Apple & { dialog: typeof dialog } = {
  isOffered: isPlayed && facts.os === 'ios',
  dialog,
  async signIn() {
    const { token, email, firstName, lastName } = await dialog.ask();
    return {
      identityToken: token,
      user: email,
      email,
      givenName: firstName,
      familyName: lastName,
    };
  },
};
