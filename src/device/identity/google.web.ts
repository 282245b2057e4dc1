import type { Google } from './google.types';
import { createIdentityDialog, isPlayed } from './identityDialog';

const dialog = createIdentityDialog('google', 'Sign in action cancelled');

/**
 * Stands in for signing in with Google, which a released page doesn't offer. Only tests use the
 * member `dialog`.
 */
export const google: Google & { dialog: typeof dialog } = {
  isOffered: isPlayed,
  dialog,
  async signIn() {
    const { token, email, firstName, lastName } = await dialog.ask();
    const name = [firstName, lastName].filter(Boolean).join(' ');
    return { token, idToken: token, email, id: email, name, firstName, lastName };
  },
  signOut: async () => {},
};
