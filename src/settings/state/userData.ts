import { createSelector } from 'reselect';

import { isRefusal } from '@/backend/http/responseError';
import { createOutbox } from '@/backend/unfinished/createOutbox';
import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { resetForm, updateForm } from '@/core/life/lifeActions';
import { isNetworkFailure } from '@/core/life/whenConnected';
import { Unreadable } from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { searchFriends } from '@/friends/state/searchFriends';
import { checkForAchievements } from '@/rewards/state/achievements';
import { dataFields, type DataField, type DataId } from './profileFields';
import { isTaken, submitChanges, tellProfileFailure, type ProfileChanges } from './updateProfile';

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
  // Older names may break the rule, and belong to somebody all the same.
  if (id === 'username' && value === form[TAKEN_NAME])
    return { value, dirty: true, error: 'taken' };
  const isValid = !rule || rule.validate(String(value));
  return { value, dirty: isValid, error: !isValid && 'invalid' };
}

/** Sends saved changes. Resolves when the services have taken or refused them. */
const sendEdit =
  (changes: ProfileChanges): Thunk =>
  async (dispatch, getState) => {
    const failures = (await dispatch(submitChanges(changes))) ?? [];
    if (!failures.length) return;
    // Others with the same field are newer, because they must follow it.
    const later: Form = Object.assign(
      {},
      ...edits.waitingIn(getState()).filter((one) => one !== changes),
    );
    // An answer that can't be read is no sign that anything was saved, and would come again.
    const isFinal = (one: unknown) => isRefusal(one) || one instanceof Unreadable;
    if (!failures.every(isFinal)) {
      const current = Object.entries(changes).filter(([id]) => !(id in later));
      const isReplaced = current.length < Object.keys(changes).length;
      if (!isReplaced || failures.some(isNetworkFailure)) throw failures[0];
      // The service may fail at this value each time, so it mustn't hold up the newer one.
      if (current.length) void dispatch(edits.put(Object.fromEntries(current)));
      return;
    }

    // They stay in their fields, even if the form has closed by now. A newer change stays too.
    const newer = { ...later, ...getState().life.form };
    const user = currentUser(getState());
    for (const [id, value] of Object.entries(changes)) {
      if (value !== user?.[id as DataId] && !(id in newer)) dispatch(updateForm(id, value));
    }
    const taken = failures.find(isTaken);
    if (taken) dispatch(updateForm(TAKEN_NAME, changes.username));
    await dispatch(tellProfileFailure(taken ?? failures[0]));
  };

const haveSameField = (one: ProfileChanges, other: ProfileChanges) =>
  Object.keys(one).some((id) => id in other);

/** Saved changes, until the services take or refuse them. */
const edits = createOutbox('userData', sendEdit, haveSameField);

export const sendWaitingEdits = edits.sendWaiting;

/** The viewer's record as it will be when everything that waits is taken. */
const editedUser = createSelector(
  [currentUser, (state: RootState) => edits.waitingIn(state)],
  (user, waiting) =>
    user && waiting.length ? (Object.assign({}, user, ...waiting) as UserRecord) : user,
);

/** The rows of the form, with the viewer's changes or the saved values. */
export const getForm = createSelector(
  [({ life }: RootState) => life.form, editedUser],
  (form, user) =>
    Object.fromEntries(
      dataFields.map((field) => [field.id, stateOf(field, form ?? {}, user)]),
    ) as Record<DataId, FieldState>,
);

export const forgetEdits = () => resetForm([...dataFields.map(({ id }) => id), TAKEN_NAME]);

/** If the search fails, the name counts as free. The service checks it again when it is saved. */
export const checkUsername =
  (name: string): Thunk =>
  async (dispatch, getState) => {
    const found = (await dispatch(searchFriends(name)))?.data ?? [];
    if (getState().life.form?.username !== name) return;
    const isHeld = found.some(({ username }) => username?.toLowerCase() === name.toLowerCase());
    dispatch(updateForm(TAKEN_NAME, isHeld ? name : null));
  };

/**
 * Saves what the viewer has changed, unless a field has an error. It waits on the device until there
 * is a connection. Resolves when nothing waits any more.
 */
export const saveUserData = (): Thunk => async (dispatch, getState) => {
  const fields = Object.entries(getForm(getState()));
  const changed = fields.filter(([, { dirty }]) => dirty);
  if (!changed.length || fields.some(([, { error }]) => error)) return;

  const changes = Object.fromEntries(changed.map(([id, { value }]) => [id, value]));
  if (String(changes.favoriteSong ?? '').length > 2)
    void dispatch(checkForAchievements({}, 'song'));
  await dispatch(edits.put(changes));
};
