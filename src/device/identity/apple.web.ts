import type { Apple } from './apple.types';
import { appleCancellation } from './appleCancellation';
import { createIdentityDialog } from './identityDialog';

const dialog = createIdentityDialog('apple', appleCancellation);

/** Test handle `dialog`: sets what the person does in it, and counts its openings. */
export const apple: Apple & { dialog: typeof dialog } = {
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
