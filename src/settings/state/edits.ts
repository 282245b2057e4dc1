import { createOutbox } from '@/backend/unfinished/createOutbox';
import { confirmedUser, EDITS } from '@/backend/user/currentUser';
import { updateForm } from '@/core/life/lifeActions';
import { screensBelow } from '@/core/life/screenNow';
import type { Thunk } from '@/core/store/actions';
import { meaningOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { dataFields, type DataId } from './profileFields';
import { isTaken, submitChanges, tellProfileFailure, type ProfileChanges } from './updateProfile';

/** The form's key for a typed username that turned out to be somebody else's. */
export const TAKEN_NAME = 'takenUsername';

/**
 * Screens that wait to hear whether a new username is free. If it is taken, such a screen says so
 * itself, and no prompt is shown.
 */
const askers = new Map<ProfileChanges, () => void>();

/**
 * Puts refused values back into the form, so that the viewer can correct them. If the form has
 * closed, they are there when it opens again.
 */
const giveBack =
  (changes: ProfileChanges, newer: ProfileChanges, hasTakenName: boolean): Thunk<void> =>
  (dispatch, getState) => {
    const user = confirmedUser(getState());
    const held = { ...newer, ...getState().life.form };
    for (const { id } of dataFields) {
      const value = changes[id as keyof ProfileChanges];
      if (id in changes && value !== user?.[id as DataId] && !(id in held)) {
        dispatch(updateForm(id, value));
      }
    }
    if (hasTakenName) dispatch(updateForm(TAKEN_NAME, changes.username));
  };

const settings = screensBelow('/account');

/** Sends a change. Rejects if the outbox must send the same change again. */
const sendEdit =
  (changes: ProfileChanges): Thunk =>
  async (dispatch, getState) => {
    const failures = (await dispatch(submitChanges(changes))) ?? [];
    if (!failures.length) return;
    // Other waiting changes to these fields are newer, because the outbox sends older ones first.
    const later: ProfileChanges = Object.assign(
      {},
      ...edits.waitingIn(getState()).filter((one) => one !== changes),
    );
    if (failures.some((failure) => meaningOf(failure) !== 'no')) {
      const current = Object.entries(changes).filter(([id]) => !(id in later));
      // Newer changes replace every field of this one, so there is nothing left to send again.
      if (!current.length) return;
      const isReplaced = current.length < Object.keys(changes).length;
      if (!isReplaced || failures.some((failure) => meaningOf(failure) === 'noAnswer'))
        throw failures[0];
      // An old value at which the service fails each time would hold up the newer changes. So send
      // only the fields that have no newer value.
      void dispatch(edits.put(Object.fromEntries(current)));
      return;
    }

    // If one field is wrong, the service refuses the whole call. So send the refused fields again,
    // each by itself.
    const user = confirmedUser(getState());
    const refused = Object.entries(changes).filter(([id, value]) => user?.[id as DataId] !== value);
    if (Object.keys(changes).length > 1 && refused.length) {
      for (const [id, value] of refused) {
        if (!(id in later)) void dispatch(edits.put({ [id]: value }));
      }
      return;
    }

    const taken = failures.find(isTaken);
    const tellAsker = taken && askers.get(changes);
    if (tellAsker) return tellAsker();
    dispatch(giveBack(changes, later, !!taken));
    await dispatch(tellProfileFailure(taken ?? failures[0], settings));
  };

const haveSameField = (one: ProfileChanges, other: ProfileChanges) =>
  Object.keys(one).some((id) => id in other);

/** What the viewer has changed in their record, until the services take or refuse it. */
const edits = createOutbox(EDITS, sendEdit, haveSameField);

/**
 * Changes the viewer's record. The app uses the new values at once, and the services get them as
 * soon as possible. Resolves when no change waits any more.
 */
export const saveEdit = edits.put;

export const sendWaitingEdits = edits.sendWaiting;

const PATIENCE = 2000;

/**
 * Changes the viewer's name. Resolves with false if somebody else has it. Without an answer within
 * two seconds it resolves with true: the name waits on the device, and if it is taken, the viewer
 * is told later.
 */
export const chooseUsername =
  (username: string): Thunk<Promise<boolean>> =>
  (dispatch) =>
    new Promise((resolve) => {
      const change = { username };
      askers.set(change, () => resolve(false));
      void Promise.race([dispatch(saveEdit(change)), wait(PATIENCE)]).then(() => {
        askers.delete(change);
        resolve(true);
      });
    });
