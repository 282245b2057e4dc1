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

/** Beside the switches the form holds those whose save failed: it may have arrived all the same. */
const IN_DOUBT = 'switchesInDoubt';
const inDoubt = ({ life }: RootState) => (life.form?.[IN_DOUBT] ?? []) as SwitchId[];

let unanswered = 0;

/** Sends every switch that may differ from the service's, and after each success what does then. */
export const saveSwitches = (): Thunk => async (dispatch, getState) => {
  const state = getState();
  const moved = IDS.filter(
    (id) => isSwitchOn(state, id) !== isStoredOn(state, id) || inDoubt(state).includes(id),
  );
  if (!moved.length) return;
  const changes = Object.fromEntries(moved.map((id) => [id, isSwitchOn(state, id)]));
  unanswered += 1;
  const isSaved = await dispatch(updateProfile(changes)).finally(() => (unanswered -= 1));
  // Its viewer has left.
  if (isSaved === undefined) return;
  const others = inDoubt(getState()).filter((id) => !moved.includes(id));
  dispatch(updateForm(IN_DOUBT, isSaved ? others : [...others, ...moved]));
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
