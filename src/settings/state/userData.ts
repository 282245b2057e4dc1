import { createSelector } from 'reselect';

import { errorCheck } from '@/backend/errorCheck';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { updateProfile } from './updateProfile';
import type { UserRecord } from '@/backend/user/userRecord';
import { resetForm, updateForm } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { searchFriends } from '@/friends/state/searchFriends';
import { checkForAchievements } from '@/rewards/state/achievements';
import { dataFields, type DataField, type DataId } from './profileFields';

/** The last name that belongs to somebody else. It is stored in the form, beside the fields. */
const TAKEN_NAME = 'takenUsername';

/** The stored value when a favourite song was removed. */
export const NO_SONG = ' ';

type Form = Record<string, unknown>;

interface FieldState {
  value: unknown;
  dirty: boolean;
  error: false | 'invalid' | 'taken';
}

export const emailAccount = (user: UserRecord | null) =>
  user?.accounts?.filter(({ type }) => type === 'email').at(-1);

/** Older records have a list of addresses. */
export const addressOf = (user: UserRecord | null): string | undefined =>
  [user?.email].flat()[0] || emailAccount(user)?.value;

function stateOf({ id, rule }: DataField, form: Form, user: UserRecord | null): FieldState {
  if (id === 'email') return { value: addressOf(user), dirty: false, error: false };
  const value = id in form ? form[id] : user?.[id];
  // An emptied field is no change if it was empty before.
  if ((value ?? '') === (user?.[id] ?? '')) return { value, dirty: false, error: false };
  if (rule && !rule.validate(String(value))) return { value, dirty: false, error: 'invalid' };
  return { value, dirty: true, error: id === 'username' && value === form[TAKEN_NAME] && 'taken' };
}

const rowsOf = (form: Form | null, user: UserRecord | null) =>
  Object.fromEntries(
    dataFields.map((field) => [field.id, stateOf(field, form ?? {}, user)]),
  ) as Record<DataId, FieldState>;

/** The rows of the form, with the viewer's changes or the stored values. */
export const getForm = createSelector([({ life }: RootState) => life.form, currentUser], rowsOf);

export const forgetEdits = () => resetForm([...dataFields.map(({ id }) => id), TAKEN_NAME]);

/** If the search fails, the name counts as free. The service checks it again when it is saved. */
export const checkUsername =
  (name: string): Thunk =>
  async (dispatch, getState) => {
    const found = (await dispatch(searchFriends(name)))?.data ?? [];
    if (getState().life.form?.username !== name) return;
    const isTaken = found.some(({ username }) => username?.toLowerCase() === name.toLowerCase());
    dispatch(updateForm(TAKEN_NAME, isTaken ? name : null));
  };

/** Sends what differs from the current record, unless a field has an error. */
const save = (form: Form) =>
  forViewer(async (dispatch, _, user) => {
    const fields = Object.entries(rowsOf(form, user));
    const changed = fields.filter(([, { dirty }]) => dirty);
    if (!changed.length || fields.some(([, { error }]) => error)) return;

    const changes = Object.fromEntries(changed.map(([id, { value }]) => [id, value]));
    if (String(changes.favoriteSong ?? '').length > 2)
      void dispatch(checkForAchievements({}, 'song'));
    // The screen that could show a taken name has closed by now.
    await dispatch(updateProfile(changes)).catch((failure: unknown) =>
      dispatch(errorCheck([failure, 'userActions', 'updateProfile'])),
    );
  });

/** By viewer: resolves when the last save has ended. */
const saving = new Map<string, Promise<unknown>>();

/**
 * Saves the form when it closes. It waits for an earlier save, which could otherwise overwrite this
 * one.
 */
export const saveUserData = (): Thunk => async (dispatch, getState) => {
  const form = getState().life.form ?? {};
  const userId = currentUser(getState())?.userId;
  dispatch(forgetEdits());
  if (!userId) return;

  async function send() {
    if (currentUser(getState())?.userId === userId) await dispatch(save(form));
  }
  const saved = saving.get(userId)?.then(send, send) ?? send();
  saving.set(userId, saved);
  await saved.finally(() => saving.get(userId) === saved && saving.delete(userId));
};
