export interface GoogleIdentity {
  /** For Google's own services; the account service needs `idToken`. */
  token?: string;
  idToken?: string;
  serverAuthCode?: string;
  email?: string;
  id?: string;
  name?: string;
  firstName?: string;
  lastName?: string;
}

export interface Google {
  /** Whether somebody can sign in with Google here. */
  isOffered: boolean;
  /**
   * Opens Google's dialog, which asks who signs in, even if the last person never signed out.
   * Rejects when the dialog is closed. Pass `isSamePerson` if the viewer has just answered the
   * dialog, so that they needn't do it again.
   */
  signIn(webClientId: string, iosClientId: string, isSamePerson?: boolean): Promise<GoogleIdentity>;
  /**
   * Signs the person out of Google, and withdraws the app's access to their account. Never fails.
   */
  signOut(): Promise<void>;
}
