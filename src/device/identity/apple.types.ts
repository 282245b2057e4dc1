/** Apple tells the name and the mail address only at the first sign-in. */
export interface AppleIdentity {
  identityToken: string;
  /** Apple's own id of the person. */
  user: string;
  email?: string;
  givenName?: string;
  familyName?: string;
}

export interface Apple {
  /** Whether somebody can sign in with Apple here. */
  isOffered: boolean;
  /** If the person closes Apple's dialog, this rejects with the system's own message. */
  signIn(): Promise<AppleIdentity>;
}
