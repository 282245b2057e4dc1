import { part, turn } from './phone';

/** The closed native half by which the maker's apps share a login. The app only leaves its own there. */

export const playedLogins = part('sharedLogins', () => ({
  /** What the other apps find. */
  own: undefined as string | object | undefined,
}));

async function save(login?: string | object) {
  await turn();
  playedLogins.own = login;
}

/** Each system has its own name for the first. */
export const SharedLogins = {
  saveData: save,
  saveUserData: save,
  clearData: () => save(),
};
