import { part, turn } from './phone';

/** The native half by which the maker's apps share a login. Its code isn't public. */

export const playedLogins = part('sharedLogins', () => ({
  /** What the other apps find. */
  own: undefined as string | object | undefined,
}));

async function save(login?: string | object) {
  await turn();
  playedLogins.own = login;
}

/** The first function has another name on each system. */
export const SharedLogins = {
  saveData: save,
  saveUserData: save,
  clearData: () => save(),
};
