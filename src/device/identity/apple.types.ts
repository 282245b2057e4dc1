/** What Apple tells of the person who signed in; the name and address at the first time only. */
export interface AppleIdentity {
  identityToken: string;
  /** Apple's own id of the person. */
  user: string;
  email?: string;
  givenName?: string;
  familyName?: string;
}

export interface Apple {
  /** A closed dialog rejects, in the words of the platform. */
  signIn(): Promise<AppleIdentity>;
}
