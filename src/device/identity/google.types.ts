/** What Google tells of the person who signed in. */
export interface GoogleIdentity {
  /** Opens Google's own services; the account service wants `idToken`. */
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
  /** Without a dialog when the person has signed in before. A closed dialog rejects. */
  signIn(webClientId: string, iosClientId: string): Promise<GoogleIdentity>;
  /** Takes the app's access back as well. Never fails. */
  signOut(): Promise<void>;
}
