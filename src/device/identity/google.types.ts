/** What Google tells about the person. */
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
   * Asks who signs in, even if the last person never signed out. It shows no dialog for
   * `isSamePerson`, who has just answered it. Rejects when the dialog is closed.
   */
  signIn(webClientId: string, iosClientId: string, isSamePerson?: boolean): Promise<GoogleIdentity>;
  /** Withdraws the app's access too. Never fails. */
  signOut(): Promise<void>;
}
