/** Where the maker's apps on one device share their logins. */
export interface SharedStore {
  /** iOS takes a record, Android a JSON text. */
  save(login: Record<string, unknown> | string): Promise<void>;
  /** iOS returns a list of logins, Android an object of them by app id. */
  read(): Promise<unknown>;
  /** Forgets the login of this app. */
  clear(): Promise<void>;
}
