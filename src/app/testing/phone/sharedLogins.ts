import { part, turn } from './phone';

/**
 * Stands in for the native code by which the maker's apps share a login. That code isn't public.
 */

export const playedLogins = part('sharedLogins', () => ({
  /** The login that this app has shared, as the other apps find it. */
  own: undefined as string | object | undefined,
}));

async function save(login?: string | object) {
  await turn();
  playedLogins.own = login;
}

/** The function that saves has two names: `saveData` on Android, `saveUserData` on an iPhone. */
export const SharedLogins = {
  saveData: save,
  saveUserData: save,
  clearData: () => save(),
};
