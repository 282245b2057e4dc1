import { createSelector } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { resetForm, updateForm } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { searchFriends } from '@/friends/state/searchFriends';
import { checkForAchievements } from '@/rewards/state/achievements';
import { saveEdit, TAKEN_NAME } from './edits';
import { dataFields, type DataField, type DataId } from './profileFields';

/** This blank is stored as the favourite song when the viewer has removed theirs. */
export const NO_SONG = ' ';

type Form = Record<string, unknown>;

interface FieldState {
  value: unknown;
  dirty: boolean;
  error: false | 'invalid' | 'taken';
}

/**
 * The account with the viewer's e-mail address. A new address is listed beside the old one until
 * its code is typed, so the last verified one counts.
 */
export function emailAccount(user: UserRecord | null) {
  const addresses = user?.accounts?.filter(({ type }) => type === 'email') ?? [];
  return addresses.findLast(({ verified }) => verified) ?? addresses.at(-1);
}

/** In older records, `email` is a list of addresses. */
export const addressOf = (user: UserRecord | null): string | undefined =>
  [user?.email].flat()[0] || emailAccount(user)?.value;

function stateOf({ id, rule }: DataField, form: Form, user: UserRecord | null): FieldState {
  if (id === 'email') return { value: addressOf(user), dirty: false, error: false };
  const value = id in form ? form[id] : user?.[id];
  // An emptied field is no change if it was empty before.
  if ((value ?? '') === (user?.[id] ?? '')) return { value, dirty: false, error: false };
  // Somebody else may have a name that today's rule forbids, so look for a taken name first.
  if (id === 'username' && value === form[TAKEN_NAME])
    return { value, dirty: true, error: 'taken' };
  const isValid = !rule || rule.validate(String(value));
  return { value, dirty: isValid, error: !isValid && 'invalid' };
}

/** The rows of the form, with the viewer's changes or the saved values. */
export const getForm = createSelector(
  [({ life }: RootState) => life.form, currentUser],
  (form, user) =>
    Object.fromEntries(
      dataFields.map((field) => [field.id, stateOf(field, form ?? {}, user)]),
    ) as Record<DataId, FieldState>,
);

/** Whether the form has unsaved changes, valid or not. */
export const hasEdits = (state: RootState): boolean =>
  Object.values(getForm(state)).some(({ dirty, error }) => dirty || !!error);

export const forgetEdits = () => resetForm([...dataFields.map(({ id }) => id), TAKEN_NAME]);

/**
 * Marks the typed name if somebody else has it. If the search fails, the name counts as free. The
 * service checks it again when it is saved.
 */
export const checkUsername =
  (name: string): Thunk =>
  async (dispatch, getState) => {
    const found = (await dispatch(searchFriends(name)))?.data ?? [];
    if (getState().life.form?.username !== name) return;
    const isHeld = found.some(({ username }) => username?.toLowerCase() === name.toLowerCase());
    dispatch(updateForm(TAKEN_NAME, isHeld ? name : null));
  };

/** Saves what the viewer has changed, unless a field has an error. */
export const saveUserData = (): Thunk => async (dispatch, getState) => {
  const fields = Object.entries(getForm(getState()));
  const changed = fields.filter(([, { dirty }]) => dirty);
  if (!changed.length || fields.some(([, { error }]) => error)) return;

  const changes = Object.fromEntries(changed.map(([id, { value }]) => [id, value]));
  if (String(changes.favoriteSong ?? '').length > 2)
    void dispatch(checkForAchievements({}, 'song'));
  await dispatch(saveEdit(changes));
};
