/** The store in which the maker's apps on one device leave their logins for each other. */
export interface SharedStore {
  /** iOS takes a record, Android its JSON text. */
  save(login: Record<string, unknown> | string): Promise<void>;
  /** iOS gives a list of logins, Android an object of them by app id. */
  read(): Promise<unknown>;
  /** Forgets the login of this app. */
  clear(): Promise<void>;
}
