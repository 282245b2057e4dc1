import { currentUser } from '@/backend/user/currentUser';
import { updateProfile } from '@/backend/user/updateProfile';
import { resetForm, updateForm } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { switchGroups, type SwitchId } from './profileFields';

const IDS = switchGroups.flatMap(({ fields }) => fields.map(({ id }) => id));

const isStoredOn = (state: RootState, id: SwitchId) => !!currentUser(state)?.[id];

/** Where the viewer has put a switch, else where it is stored. */
export const isSwitchOn = (state: RootState, id: SwitchId): boolean =>
  !!(state.life.form?.[id] ?? isStoredOn(state, id));

let unanswered = 0;

/** Sends every switch that differs from the record, and after each success what differs then. */
export const saveSwitches = (): Thunk => async (dispatch, getState) => {
  const state = getState();
  const moved = IDS.filter((id) => isSwitchOn(state, id) !== isStoredOn(state, id));
  if (!moved.length) return;
  const changes = Object.fromEntries(moved.map((id) => [id, isSwitchOn(state, id)]));
  unanswered += 1;
  const isSaved = await dispatch(updateProfile(changes)).finally(() => (unanswered -= 1));
  if (isSaved) await dispatch(saveSwitches());
};

export const moveSwitch =
  (id: SwitchId, isOn: boolean): Thunk =>
  (dispatch) => {
    dispatch(updateForm(id, isOn));
    return dispatch(saveSwitches());
  };

/** A visit starts from the record, unless the choices of the last one are still on their way. */
export const openSwitches = (): Thunk<void> => (dispatch) => {
  if (!unanswered) dispatch(resetForm(IDS));
};
